#pragma once
#include <unordered_map>

#include "game/data/UserData.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterElementPanel.h"

/// Shows all lines of evolutions: a card for each monster that the player has, or one that shows what is missing.
class UIMonsterPoolPanel : public UIReusableListGeneric<std::shared_ptr<MonsterCollectionData>> {
 public:
  enum class OrderMethod { NUMBER, AZ, LEVEL_ASC, LEVEL_DESC };
  /// Something was dropped on one of the cards.
  Signal<> OnPanelDropped;
  /// Is true when the player begins to drag a card, and false at the end.
  Signal<bool> OnPanelDragged;
  void InitializePoolView();
  void OnOrderByButtonClicked();

 protected:
  void OnCellMade(Object& cell) override;

 private:
  void Order();
  /// Gives the race with which its line of evolutions begins.
  const std::string& FamilyOf(const std::string& race);
  Ref<Label> orderLabel;
  Ref<Object> ascending, descending;
  OrderMethod m_currentOrderMethod = OrderMethod::LEVEL_ASC;
  std::unordered_map<std::string, std::string> raceIdsInFamilyCache;  // stays valid, as the tables don't change in the menu
  Ref<UserData> m_userData;
  COMPONENT(UIMonsterPoolPanel, UIReusableListGeneric<std::shared_ptr<MonsterCollectionData>>,
            FIELDS(orderLabel, ascending, descending) INJECTED(m_userData) CALLS(OnOrderByButtonClicked))
};
using MonsterOrder = UIMonsterPoolPanel::OrderMethod;
ENUM(MonsterOrder, NUMBER, AZ, LEVEL_ASC, LEVEL_DESC)
