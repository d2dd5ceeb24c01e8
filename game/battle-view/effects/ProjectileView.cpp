#include "game/battle-view/effects/ProjectileView.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/battle-view/BattleView.h"
#include "game/battle-view/effects/BattleEffects.h"
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

namespace {
constexpr float passingSeconds = 2;    // seconds until an effect is removed from its place
constexpr float arenaEnd = 20;         // units from the middle; no shot is shown beyond that
constexpr float missedSeconds = 0.5f;  // seconds for which a shot flies on if it has missed
}  // namespace

ProjectileView::ProjectileView(BattleEffects& effects, Projectile& projectile)
    : m_effects(effects), m_projectile(&projectile), m_boundEntityId(projectile.EntityId()), m_caster(projectile.CasterMonster) {
  const IScaledDef& def = *projectile.GetBattleEffectorData();
  m_projectileSkillFXData = dynamic_cast<const ProjectileSkillFXData*>(effects.GetSkillFxByName(def.fxName));
  if (!m_projectileSkillFXData) {
    LogError("[ProjectileView] {} {} FX asset not found or it's not a valid ProjectileFX: ({})",
             AsBuff(&def) ? "BuffDef" : "Skill", def.ID(), def.fxName);
    m_projectile = nullptr;
    return;
  }
  m_sign = effects.SignOf(def.icon);
  projectile.Entity().OnCollisionEnter.Connect(this, &ProjectileView::OnEntityCollision);
  if (projectile.GetMovementType() == MovementType::Explosion && projectile.TargetMonster)
    projectile.TargetMonster->SkillEffectReceivedEvent.Connect(this, &ProjectileView::OnExploded);
  const ProjectileSkillFXData& looks = *m_projectileSkillFXData;
  Vec3 start = projectile.Position();
  if (looks.snapOriginPrefabToGround) start.y = 0;
  if (looks.originPrefabRef) ShowFor(passingSeconds, looks.originPrefabRef, start);
  if (!looks.projectilePrefabRef) return;
  m_projectileGO = &m_effects.pool().Lend(looks.projectilePrefabRef);
  m_projectileGO->SetSign(m_sign);
  m_projectileGO->SetSize(1);
  Follow();
  m_projectileGO->object->SetActive(true);
}

ProjectileView::~ProjectileView() {
  if (m_projectileGO) m_effects.pool().GiveBack(*m_projectileGO);
  for (Passing& passing : m_passing)
    if (passing.effect) m_effects.pool().GiveBack(*passing.effect);
}

float ProjectileView::TimeScale() const { return m_caster ? m_caster->TimeScale() : 1; }

void ProjectileView::OnUpdate(float seconds) {
  float scale = TimeScale();
  if (m_projectile && m_projectileGO) {
    m_projectileGO->SetTimeScale(scale);
    Follow();
  }
  for (Passing& passing : m_passing) {
    passing.effect->SetTimeScale(scale);
    if (passing.follows && m_projectile) passing.effect->object->transform.SetPosition(m_projectile->Position());
    if (passing.way != Vec3(0)) {
      Transform& shown = passing.effect->object->transform;
      shown.SetPosition(shown.position() + passing.way * seconds * scale);
    }
    passing.left -= seconds * scale;
    if (passing.left <= 0) m_effects.pool().GiveBack(*passing.effect);
  }
  std::erase_if(m_passing, [](const Passing& passing) { return passing.left <= 0; });
}

void ProjectileView::Follow() {
  const BattleEntity& entity = m_projectile->Entity();
  Transform& shown = m_projectileGO->object->transform;
  shown.SetPosition(entity.position);
  float radius = entity.GetHeight() / 2;
  if (m_projectile->GetMovementType() == MovementType::Explosion) {  // the explosion's ring lies on the ground
    shown.SetPosition({entity.position.x, 0, entity.position.z});
    return shown.SetLocalScale(radius);
  }
  Vec3 way = Normalized(m_projectile->Direction);
  if (way != Vec3(0)) shown.SetRotation(LookRotation(way, Normalized(m_projectile->Up)));
  float usual = m_projectile->GetBattleEffectorData()->projectileMovementParams.projectileEntityRadius;
  if (m_projectileSkillFXData->scaleWithEntityScale && usual > 0) m_projectileGO->SetSize(radius / usual);
  if (std::abs(entity.position.z) >= arenaEnd) m_projectileGO->object->SetActive(false);
}

void ProjectileView::OnEntityCollision(BattleEntity* other, Vec3 point) {
  if (!m_projectile || m_projectile->GetBattleEffectorData()->movementType == MovementType::Custom) return;
  m_projectile->Entity().position = point;
  MonsterController* target = m_projectile->TargetMonster.Get();
  bool isTarget = other && target && (other == &target->Body().Box() || other == &target->Body().HomeEntity());
  if (isTarget && target->CanCollideWith(m_projectile->Entity(), m_projectile->GetBattleEffectorData()))
    m_struck = target->AcceptsProjectileCollision(*m_projectile) ? target : nullptr;
}

void ProjectileView::OnExploded(MonsterController*, int skillId, bool isAffected) {
  if (m_projectile && isAffected && skillId == m_projectile->GetBattleEffectorData()->ID())
    m_struck = m_projectile->TargetMonster;
}

void ProjectileView::OnEntityDestroyed() {
  if (!m_projectile) return;
  MovementType movement = m_projectile->GetMovementType();
  bool hasHit =
      movement == MovementType::Explosion ? bool(m_struck) : movement != MovementType::Custom && !m_projectile->HasMissed();
  if (hasHit) PlayImpactEffect(m_projectile->Position());
  bool fliesOn = m_projectile->HasMissed() && movement == MovementType::Projectile;
  if (m_projectileGO && fliesOn)
    m_passing.push_back({m_projectileGO, missedSeconds, false, m_projectile->Direction * m_projectile->Record().speed});
  else if (m_projectileGO)
    m_effects.pool().GiveBack(*m_projectileGO);
  m_projectileGO = nullptr;
  m_projectile = nullptr;
}

void ProjectileView::PlayImpactEffect(Vec3 position) {
  if (!m_projectileSkillFXData || !m_projectileSkillFXData->explosionPrefabRef) return;
  float size = 1;
  BattleMonsterView* struck = m_struck ? m_effects.object->Get<BattleView>()->ViewOf(*m_struck) : nullptr;
  if (struck) {  // the flash surrounds the monster that was hit
    Box body = struck->figure().bounds();
    position = body.centre();
    size = (body.high.y - body.low.y) / 2;
  }
  if (m_projectileSkillFXData->snapExplosionToGround) position.y = 0;
  ShowFor(passingSeconds, m_projectileSkillFXData->explosionPrefabRef, position, size);
}

void ProjectileView::PlayCustomEvent(const std::string& eventName) {
  if (!m_projectileSkillFXData || !m_projectile) return;
  for (const Template& effect : m_projectileSkillFXData->onCustomProjectileEventProduced)
    if (Iequals(effect->nodes[0].name, eventName)) return ShowFor(passingSeconds, effect, m_projectile->Position(), 1, true);
  LogWarning("[ProjectileView - PlayCustomEvent] - projectile custom event with name {} was not found", eventName);
}

void ProjectileView::ShowFor(float seconds, const Template& effect, Vec3 position, float size, bool follows) {
  PooledEffect& shown = m_effects.pool().Lend(effect);
  shown.SetSign(m_sign);
  shown.SetSize(size);
  shown.object->transform.SetPosition(position);
  shown.object->transform.SetRotation(m_effects.object->transform.rotation());  // so that its back is away from this player
  shown.object->SetActive(true);
  m_passing.push_back({&shown, seconds, follows});
}
