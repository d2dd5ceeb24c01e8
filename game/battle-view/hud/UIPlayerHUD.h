#pragma once
#include "game/battle-view/hud/UIEneryBar.h"
#include "game/battle-view/hud/UISkillButton.h"
#include "game/battle-view/hud/UITeamPopup.h"

/// The player's controls: the skills are on one page, the bench on another.
class UIPlayerHUD : public Component {
 public:
  using Required = Neighbours<Canvas, CanvasGroup>;
  void Initialize(Player& player);
  void Show() { object->Get<Canvas>()->SetEnabled(true); }
  void Hide() { object->Get<Canvas>()->SetEnabled(false); }
  /// From now on the player can touch them.
  void OnBattleStarted() { object->Get<CanvasGroup>()->SetTouchable(true); }
  void SetActiveTab(int tabIndex);
  UITeamPopup& teamPopup() const { return *m_uiTeamPopup; }
  /// Raised for the second tap of a skill that needs two.
  Signal<> doubleTapped;

 protected:
  void OnCreate() override { Hide(); }

 private:
  void SkillButtonOnClick(int skillIndex);

  Ref<UITeamPopup> m_uiTeamPopup;
  Ref<UIEneryBar> mpBar;
  Ref<Object> tabRoot, buttonRoot;  // the first button opens the first page, and so on
  Ref<Player> m_Player;
  COMPONENT(UIPlayerHUD, Component, FIELDS(mpBar, tabRoot, buttonRoot) NAMED(m_uiTeamPopup, "teamPopup") CALLS(SetActiveTab))
};
