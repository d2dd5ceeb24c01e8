#include "game/battle-view/effects/SkillVisuals.h"

#include "game/battle-view/effects/BattleEffects.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/skills/StampedeSkill.h"
#include "game/figures/monsters/MonsterView.h"

// --- Fury ---

void FuryChargeVisuals::OnPrefabSpawned() {
  m_particles = Spawned()->object->Below<Particles>(true);
  m_originalRate = m_particles ? m_particles->rate : 0;
  m_currentCharge = 0;
  m_coloured = CasterMonsterView();
  Glow();
}

void FuryChargeVisuals::CustomRestart() {
  if (m_particles) m_particles->rate *= stepMultiplier;
  if (m_currentCharge + 1 < chargeColors.size()) m_currentCharge++;
  Glow();
}

void FuryChargeVisuals::Glow() {
  if (!m_coloured || chargeColors.empty()) return;
  m_coloured->RemoveColorTint(m_tint);
  m_tint = m_coloured->AddColorTint(chargeColors[m_currentCharge]);
}

void FuryChargeVisuals::CustomStop() {
  if (m_particles) m_particles->rate = m_originalRate;
  if (m_coloured) m_coloured->RemoveColorTint(m_tint);
  SpawnSimplePrefabFX::CustomStop();
}

// --- Flame Ocean ---

void FlameOceanVisuals::CustomUpdate(float) {
  BuffControllerBase* buff = Caster()->Buffs().FindByEffector(cause().effectorId);
  if (!buff || !Spawned()) return;
  size_t level = size_t(std::clamp(buff->BuffLevel, 1, 3)) - 1;
  for (size_t i = 0; i < 3; i++)
    if (Object* flames = Spawned()->object->Child(i)) flames->SetActive(i == level);
}

// --- Stampede ---

StampedeSkill* StampedeVisuals::Skill() const {
  for (auto& skill : Caster()->Skills())
    if (auto* stampede = dynamic_cast<StampedeSkill*>(skill.Get())) return stampede;
  return nullptr;
}

void StampedeVisuals::OnPrefabSpawned() {
  m_isHeldBack = true;
  if (StampedeSkill* skill = Skill()) skill->OnHitTarget.Connect(this, &StampedeVisuals::PlayImpactEffect);
}

void StampedeVisuals::ShowHerd(bool herd) {
  if (std::exchange(m_isHeldBack, !herd) == !herd) return;
  MonsterView* leader = CasterMonsterView();
  if (!leader) return;
  if (herd)
    leader->HideSprite();
  else
    leader->ShowSprite();
}

void StampedeVisuals::CustomUpdate(float seconds) {
  StampedeSkill* skill = Skill();
  ShowHerd(skill && skill->IsHidden());
  for (auto& [impact, left] : m_impacts) {
    left -= seconds;
    if (left <= 0) effects().pool().GiveBack(*impact);
  }
  std::erase_if(m_impacts, [](auto& impact) { return impact.second <= 0; });
}

void StampedeVisuals::CustomMonsterStateChanged(StateTags state) {
  if (state != StateTags::MOVE) OnStop();
}

void StampedeVisuals::PlayImpactEffect(Vec3 position) {
  if (!impactPrefabRef) return;
  PooledEffect& impact = effects().pool().Lend(impactPrefabRef);
  impact.SetSign(cause().sign);
  impact.object->transform.SetPosition(position);
  impact.object->SetActive(true);
  m_impacts.emplace_back(&impact, 2.f);
}

void StampedeVisuals::CustomStop() {
  if (StampedeSkill* skill = Caster() ? Skill() : nullptr) skill->OnHitTarget.Disconnect(this);
  ShowHerd(false);
  for (auto& [impact, left] : m_impacts) effects().pool().GiveBack(*impact);
  m_impacts.clear();
  SpawnSimplePrefabFX::CustomStop();
}
