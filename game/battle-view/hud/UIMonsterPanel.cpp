#include "game/battle-view/hud/UIMonsterPanel.h"

#include "game/base/StringValidator.h"
#include "game/battle-view/hud/UIBuffIcon.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/LocalizationManager.h"

void UIMonsterPanel::Initialize(MonsterController& monster) {
  if (m_buffIcons) return;
  m_buffIcons = std::make_unique<SimplePool>(m_buffIcon, 6, true, m_buffsPanel.Get());
  Ref<MonsterController> shown = &monster;
  auto of = [shown](auto&& amount) {  // when the line breaks, the monster is gone, and its last values stay behind the alert
    return [shown, amount, last = UIBar::Amount()]() mutable {
      if (shown && shown->HasData()) last = amount(*shown);
      return last;
    };
  };
  m_hpBar->Init(of([](const MonsterController& m) { return UIBar::Amount{float(m.CurHP()), float(m.MaxHP())}; }));
  m_attackBar->Init(of([](const MonsterController& m) { return UIBar::Amount{m.CastTimer(), m.totalCastTime}; }));
  m_changeBar->Init(of([](const MonsterController& m) {
    return UIBar::Amount{m.ChangeTimer(), MonsterController::totalChangeTime()};
  }));
  monster.monsterReloadedEvent.Connect(this, &UIMonsterPanel::OnMonsterReloaded);
  monster.EventDamageReceived.Connect(this, &UIMonsterPanel::OnDamage);
  monster.BuffAddedEvent.Connect(this, &UIMonsterPanel::AddIconOf);
  monster.OnCastTimerForcedEvent.Connect(this, [this] { m_attackBar->UpdateValues(); });
  MonsterStateMachineBehaviour::Initialize(monster);
  OnMonsterReloaded();
  for (auto& buff : monster.Buffs().All()) AddIconOf(*buff);
}

void UIMonsterPanel::OnMonsterReloaded() {
  const MonsterDataInBattle& data = Monster()->Data();
  const std::string& race = Monster()->GetMonsterDef().name;
  std::string nickName = StringValidator::RemoveEmojisAndInvalidCharacters(data.nickName);
  m_nameText->SetPlain(nickName.empty() ? race : nickName);
  m_levelText->SetText(GetLocalizedValueFormat("battle_level", data.level));
  m_hpBar->UpdateValues();
}

void UIMonsterPanel::OnEnterState(StateTags state) {
  SkillControllerBase* skill = Monster()->CurrentSkill();
  bool hasSkill = skill && skill->SkillDefinition();
  switch (state) {
    case StateTags::CAST:
      m_changeBar->Hide();
      m_attackBar->Open();
      if (hasSkill) m_attackBar->ShowSkill(*skill);
      break;
    case StateTags::MOVE:
    case StateTags::ATTACK: m_attackBar->Complete(); break;
    case StateTags::CHANGE:
      m_attackBar->Hide();
      m_changeBar->Open();
      break;
    case StateTags::RETREAT: m_changeBar->Complete(); break;
    default: m_attackBar->Hide(); m_changeBar->Hide();
  }
}

void UIMonsterPanel::OnDamage(const DamageEventData& event) {
  if (!event.HasFlag(DamageFlags::Interrupted)) return;
  std::string text = event.HasFlag(DamageFlags::Meow) ? "MEEEEEOW!" : GetLocalizedValue("Interrupted");
  m_attackBar->Interrupt(text);
  m_changeBar->Interrupt(text);
}

void UIMonsterPanel::AddIconOf(BuffControllerBase& buff) {
  if (buff.Def()->hidden) return;
  m_buffIcons->Get()->Get<UIBuffIcon>()->Initialize(*Monster(), buff);
}
