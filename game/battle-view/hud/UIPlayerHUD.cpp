#include "game/battle-view/hud/UIPlayerHUD.h"

#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

void UIPlayerHUD::Initialize(Player& player) {
  m_Player = &player;
  mpBar->Init(*player.Monster());
  for (UISkillButton* button : tabRoot->AllBelow<UISkillButton>(true)) {
    button->Init(player);
    button->OnUseSkill.Connect(this, &UIPlayerHUD::SkillButtonOnClick);
  }
  m_uiTeamPopup->Initialize(player);
  player.Monster()->OnStateChangedEvent.Connect(this, [this](StateTags state, MonsterController&) {
    if (state == StateTags::SPAWN) SetActiveTab(0);
  });
  SetActiveTab(0);
  object->Get<CanvasGroup>()->SetTouchable(false);
}

/// Without other monsters, the button that opens the bench is hidden.
void UIPlayerHUD::SetActiveTab(int tabIndex) {
  constexpr size_t bench = 1;
  bool hasBench = m_Player && m_Player->MonsterTeam().GetNumMonsters() > 1;
  if (tabIndex < 0 || tabIndex >= int(tabRoot->childCount())) return;
  for (size_t i = 0; i < tabRoot->childCount(); i++) {
    bool isOpen = int(i) == tabIndex;
    tabRoot->Child(i)->Get<Canvas>()->SetEnabled(isOpen);
    Object& button = *buttonRoot->Child(i);
    button.SetActive(!isOpen && (i != bench || hasBench));
    button.Get<Button>()->SetInteractable(!isOpen);
  }
}

void UIPlayerHUD::SkillButtonOnClick(int skillIndex) {
  m_Player->DoSkill(skillIndex, 0, false);
  SkillControllerBase* current = m_Player->Monster()->CurrentSkill();
  if (current && current->SkillDefinition() && current->SkillDefinition()->castType == CastType::DoubleTap) doubleTapped();
}
