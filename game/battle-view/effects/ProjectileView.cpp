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
    : mEffects(effects), mProjectile(&projectile), m_boundEntityId(projectile.EntityId()), mCaster(projectile.CasterMonster) {
  const IScaledDef& def = *projectile.GetBattleEffectorData();
  mProjectileSkillFXData = dynamic_cast<const ProjectileSkillFXData*>(effects.GetSkillFxByName(def.fxName));
  if (!mProjectileSkillFXData) {
    LogError("[ProjectileView] {} {} FX asset not found or it's not a valid ProjectileFX: ({})",
             AsBuff(&def) ? "BuffDef" : "Skill", def.ID(), def.fxName);
    mProjectile = nullptr;
    return;
  }
  mSign = effects.SignOf(def.icon);
  projectile.Entity().OnCollisionEnter.Connect(this, &ProjectileView::OnEntityCollision);
  const ProjectileSkillFXData& looks = *mProjectileSkillFXData;
  Vec3 start = projectile.Position();
  if (looks.snapOriginPrefabToGround) start.y = 0;
  if (looks.originPrefabRef) ShowFor(passingSeconds, looks.originPrefabRef, start);
  if (!looks.projectilePrefabRef) return;
  mProjectileGO = &mEffects.pool().Lend(looks.projectilePrefabRef);
  mProjectileGO->SetSign(mSign);
  mProjectileGO->SetSize(1);
  Follow();
  mProjectileGO->object->SetActive(true);
}

ProjectileView::~ProjectileView() {
  if (mProjectileGO) mEffects.pool().GiveBack(*mProjectileGO);
  for (Passing& passing : mPassing)
    if (passing.effect) mEffects.pool().GiveBack(*passing.effect);
}

float ProjectileView::TimeScale() const { return mCaster ? mCaster->TimeScale() : 1; }

void ProjectileView::OnUpdate(float seconds) {
  float scale = TimeScale();
  if (mProjectile && mProjectileGO) {
    mProjectileGO->SetTimeScale(scale);
    Follow();
  }
  for (Passing& passing : mPassing) {
    passing.effect->SetTimeScale(scale);
    if (passing.follows && mProjectile) passing.effect->object->transform.SetPosition(mProjectile->Position());
    if (passing.way != Vec3(0)) {
      Transform& shown = passing.effect->object->transform;
      shown.SetPosition(shown.position() + passing.way * seconds * scale);
    }
    passing.left -= seconds * scale;
    if (passing.left <= 0) mEffects.pool().GiveBack(*passing.effect);
  }
  std::erase_if(mPassing, [](const Passing& passing) { return passing.left <= 0; });
}

void ProjectileView::Follow() {
  const BattleEntity& entity = mProjectile->Entity();
  Transform& shown = mProjectileGO->object->transform;
  shown.SetPosition(entity.position);
  float radius = entity.GetHeight() / 2;
  if (mProjectile->GetMovementType() == MovementType::Explosion) {  // the explosion's ring lies on the ground
    shown.SetPosition({entity.position.x, 0, entity.position.z});
    return shown.SetLocalScale(radius);
  }
  Vec3 way = Normalized(mProjectile->Direction);
  if (way != Vec3(0)) shown.SetRotation(LookRotation(way, Normalized(mProjectile->Up)));
  float usual = mProjectile->GetBattleEffectorData()->projectileMovementParams.projectileEntityRadius;
  if (mProjectileSkillFXData->scaleWithEntityScale && usual > 0) mProjectileGO->SetSize(radius / usual);
  if (std::abs(entity.position.z) >= arenaEnd) mProjectileGO->object->SetActive(false);
}

void ProjectileView::OnEntityCollision(BattleEntity* other, Vec3 point) {
  if (!mProjectile || mProjectile->GetBattleEffectorData()->movementType == MovementType::Custom) return;
  mProjectile->Entity().position = point;
  MonsterController* target = mProjectile->TargetMonster.Get();
  bool isTarget = other && target && (other == &target->Body().Box() || other == &target->Body().HomeEntity());
  if (isTarget && target->CanCollideWith(mProjectile->Entity(), mProjectile->GetBattleEffectorData()))
    mStruck = target->AcceptsProjectileCollision(*mProjectile) ? target : nullptr;
}

void ProjectileView::OnEntityDestroyed() {
  if (!mProjectile) return;
  bool hasHit = mProjectile->GetMovementType() != MovementType::Custom && !mProjectile->HasMissed();
  if (hasHit) PlayImpactEffect(mProjectile->Position());
  bool fliesOn = mProjectile->HasMissed() && mProjectile->GetMovementType() == MovementType::Projectile;
  if (mProjectileGO && fliesOn)
    mPassing.push_back({mProjectileGO, missedSeconds, false, mProjectile->Direction * mProjectile->Record().speed});
  else if (mProjectileGO)
    mEffects.pool().GiveBack(*mProjectileGO);
  mProjectileGO = nullptr;
  mProjectile = nullptr;
}

void ProjectileView::PlayImpactEffect(Vec3 position) {
  if (!mProjectileSkillFXData || !mProjectileSkillFXData->explosionPrefabRef) return;
  float size = 1;
  BattleMonsterView* struck = mStruck ? mEffects.object->Get<BattleView>()->ViewOf(*mStruck) : nullptr;
  if (struck) {  // the flash surrounds the monster that was hit
    Box body = struck->figure().bounds();
    position = body.centre();
    size = (body.high.y - body.low.y) / 2;
  }
  if (mProjectileSkillFXData->snapExplosionToGround) position.y = 0;
  ShowFor(passingSeconds, mProjectileSkillFXData->explosionPrefabRef, position, size);
}

void ProjectileView::PlayCustomEvent(const std::string& eventName) {
  if (!mProjectileSkillFXData || !mProjectile) return;
  for (const Template& effect : mProjectileSkillFXData->onCustomProjectileEventProduced)
    if (Iequals(effect->nodes[0].name, eventName)) return ShowFor(passingSeconds, effect, mProjectile->Position(), 1, true);
  LogWarning("[ProjectileView - PlayCustomEvent] - projectile custom event with name {} was not found", eventName);
}

void ProjectileView::ShowFor(float seconds, const Template& effect, Vec3 position, float size, bool follows) {
  PooledEffect& shown = mEffects.pool().Lend(effect);
  shown.SetSign(mSign);
  shown.SetSize(size);
  shown.object->transform.SetPosition(position);
  shown.object->transform.SetRotation(mEffects.object->transform.rotation());  // so that its back is away from this player
  shown.object->SetActive(true);
  mPassing.push_back({&shown, seconds, follows});
}
