#pragma once
#include "game/battle-view/hud/UIEneryBar.h"
#include "game/battle-view/hud/UISkillButton.h"
#include "game/battle-view/hud/UITeamPopup.h"

/// What the player's thumbs do in a battle: skills on one page, the bench on another.
class UIPlayerHUD : public Component {
 public:
  using Required = Neighbours<Canvas, CanvasGroup>;
  void Initialize(Player& player);
  void Show() { object->Get<Canvas>()->SetEnabled(true); }
  void Hide() { object->Get<Canvas>()->SetEnabled(false); }
  /// Touches count from now on.
  void OnBattleStarted() { object->Get<CanvasGroup>()->SetTouchable(true); }
  void SetActiveTab(int tabIndex);
  UITeamPopup& teamPopup() const { return *m_uiTeamPopup; }
  /// The second tap of a skill that has two.
  Signal<> doubleTapped;

 protected:
  void OnCreate() override { Hide(); }

 private:
  void SkillButtonOnClick(int skillIndex);

  Ref<UITeamPopup> m_uiTeamPopup;
  Ref<UIEneryBar> mpBar;
  Ref<Object> tabRoot, buttonRoot;  // the n-th button opens the n-th page
  Ref<Player> m_Player;
  COMPONENT(UIPlayerHUD, Component, FIELDS(mpBar, tabRoot, buttonRoot) NAMED(m_uiTeamPopup, "teamPopup") CALLS(SetActiveTab))
};
