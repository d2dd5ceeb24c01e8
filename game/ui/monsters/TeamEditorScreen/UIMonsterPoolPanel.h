#pragma once
#include <unordered_map>

#include "game/data/UserData.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterElementPanel.h"

/// Every family of monsters: a card for each that the player owns, or one that shows what is still missing.
class UIMonsterPoolPanel : public UIReusableListGeneric<std::shared_ptr<MonsterCollectionData>> {
 public:
  enum class OrderMethod { NUMBER, AZ, LEVEL_ASC, LEVEL_DESC };
  /// Raised by the card that something was dropped on.
  Signal<> OnPanelDropped;
  /// Whether one of its cards is in the air.
  Signal<bool> OnPanelDragged;
  void InitializePoolView();
  void OnOrderByButtonClicked();

 protected:
  void OnCellMade(Object& cell) override;

 private:
  void Order();
  /// The race that its line of evolutions begins with.
  const std::string& FamilyOf(const std::string& race);
  Ref<Label> orderLabel;
  Ref<Object> ascending, descending;
  OrderMethod m_currentOrderMethod = OrderMethod::LEVEL_ASC;
  std::unordered_map<std::string, std::string> raceIdsInFamilyCache;  // the tables stay while the menu does
  Ref<UserData> m_userData;
  COMPONENT(UIMonsterPoolPanel, UIReusableListGeneric<std::shared_ptr<MonsterCollectionData>>,
            FIELDS(orderLabel, ascending, descending) INJECTED(m_userData) CALLS(OnOrderByButtonClicked))
};
using MonsterOrder = UIMonsterPoolPanel::OrderMethod;
ENUM(MonsterOrder, NUMBER, AZ, LEVEL_ASC, LEVEL_DESC)
