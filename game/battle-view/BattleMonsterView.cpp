#include "game/battle-view/BattleMonsterView.h"

#include "engine/objects/World.h"
#include "game/battle/Battle.h"
#include "game/battle/Player.h"
#include "game/battle/monster/MonsterController.h"

BattleMonsterView& BattleMonsterView::Bind(MonsterView& figure, MonsterController& monster, bool isExtra) {
  BattleMonsterView& view = figure.object->Add<BattleMonsterView>();
  view.m_figure = &figure;
  view.m_isExtra = isExtra;
  monster.EventDamageReceived.Connect(&view, &BattleMonsterView::OnDamage);
  monster.OnJumpStartedEvent.Connect(view, [&view] { view.PlayJumpSound("JumpStart"); });
  monster.OnJumpEndedEvent.Connect(view, [&view] { view.PlayJumpSound("JumpEnd"); });
  figure.AnimationEventProduced.Connect(&view, &BattleMonsterView::OnAnimationEvent);
  if (!isExtra && monster.CurrentStateTag() != StateTags::INIT) figure.ShowSprite();
  view.Initialize(monster);
  for (Animator* animator : figure.object->AllBelow<Animator>(true))
    animator->Step(0), animator->Step(0);  // so that nothing of the animator's first state is seen
  view.Place();
  return view;
}

void BattleMonsterView::OnUpdate(float seconds) {
  if (!Monster() || !Monster()->HasData()) return;
  m_stillFor = std::max(0.0f, m_stillFor - seconds);
  if (m_stillFor > 0) return m_figure->SetTimeScale(0);
  Place();
  m_figure->SetTimeScale(Monster()->CurrentStateTag() == StateTags::CAST ? Monster()->TimeScale() : 1);
}

void BattleMonsterView::Place() {
  Vec3 feet = Monster()->Body().ShownPosition() - Vec3(0, Monster()->Body().Box().GetHeight() / 2, 0);
  object->transform.SetPosition(feet);
}

void BattleMonsterView::ShowResult(bool won, bool isDraw) {
  m_showsResult = true;
  if (Monster() && Monster()->CurrentStateTag() == StateTags::DEAD) return;
  m_figure->Do(isDraw ? MonsterMotion::Idle : won ? MonsterMotion::Cheer : MonsterMotion::Mourn);
}

void BattleMonsterView::OnEnterState(StateTags state) {
  if (m_showsResult) return;
  IBattleView* battleView = Monster()->CurrentBattle()->view.Get();
  bool isNew = Monster()->OwnerPlayer()->PreviousMonsterLastState() != StateTags::RETREAT;
  bool appears =
      state == StateTags::SPAWN || Monster()->PreviousStateTag() == StateTags::INIT;  // also for clients that come back
  if (!m_isExtra && appears) m_figure->ShowSprite();
  switch (state) {
    case StateTags::SPAWN:
      m_figure->Do(isNew ? MonsterMotion::SpawnKO : MonsterMotion::Spawn);
      PlaySound("Spawn");
      if (battleView) battleView->RelocateTrainers();
      break;
    case StateTags::IDLE:
      m_figure->Do(MonsterMotion::Idle);
      if (battleView) battleView->ReframeCamera();
      break;
    case StateTags::CAST: m_figure->Do(MonsterMotion::Cast); break;
    case StateTags::MOVE:
      m_figure->Do(MonsterMotion::Move);
      PlaySound("StartMoving");
      break;
    case StateTags::ATTACK: m_figure->Do(MonsterMotion::Attack); break;
    case StateTags::CHANGE: m_figure->Do(MonsterMotion::Change); break;
    case StateTags::RETREAT: m_figure->Do(MonsterMotion::Retreat); break;
    case StateTags::DEAD:
      m_figure->Do(MonsterMotion::Dead);
      PlaySound("Faint");
      break;
    case StateTags::INIT: break;
  }
}

void BattleMonsterView::OnDamage(const DamageEventData& event) {
  constexpr uint32_t harmless = DamageFlags::Heal | DamageFlags::Energy | DamageFlags::DamageAbsortion;
  bool isHurt = event.amount > 0 && (event.damageFlags & harmless) == 0;
  if (isHurt) m_figure->PlayDamage();
  if (event.HasFlag(DamageFlags::Interrupted))
    PlaySound("CastInterrupted");
  else if (isHurt && !event.HasFlag(DamageFlags::Deadly))
    PlaySound("Hurt");
}

void BattleMonsterView::OnAnimationEvent(const std::string& name) {
  if (m_isExtra) return;
  if (name.starts_with("PlaySound")) return PlaySound(name.substr(name.rfind('_') + 1));
  IBattleView* battleView = Monster() ? Monster()->CurrentBattle()->view.Get() : nullptr;
  if (battleView) battleView->GetFXController(*Monster())->Skill_PlayCustomFX(name);
}

void BattleMonsterView::PlayJumpSound(std::string_view name) {
  SkillControllerBase* skill = Monster()->CurrentSkill();
  if (skill && skill->SkillDefinition() && skill->SkillDefinition()->producesJumpSounds) PlaySound(name);
}

/// The opponent's sounds are a little quieter. If two hits make the same sound at once, it is played once.
void BattleMonsterView::PlaySound(std::string_view name) {
  constexpr double moment = 0.06;
  if (m_isExtra || !Monster() || (name == m_heard && Time().real - m_heardAt < moment)) return;
  m_heard = name;
  m_heardAt = Time().real;
  m_figure->PlaySound(name, Monster()->IsInLocalTeam() ? 1 : 0.7f);
}

void BattleMonsterView::Destroy() { world().Destroy(object); }

void BattleMonsterView::PlayAnimation(const std::string& name) {
  PlayedAnimationEvent(name);
  m_figure->PlayAnimation(name);
}
