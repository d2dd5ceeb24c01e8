// Where the battle is decided: what a skill does when it strikes.
#include "game/battle/Battle.h"
#include "game/battle/monster/MonsterController.h"

// --- Damage and heal ---

const AttributeLevels& SkillControllerBase::ScalingLevels() const {
  return mockupAttributeLevels.empty() ? mMonster->Attributes() : mockupAttributeLevels;
}

int SkillControllerBase::CalculateDamageAfterModifiers(MonsterController& target) {
  return CalculateDamageAfterTargetModifiers(target, CalculateDamageAfterCasterModifiers());
}

int SkillControllerBase::CalculateDamageAfterCasterModifiers() {
  if (!mSkillDef) return 0;
  return CalculateDamageAfterCasterModifiers(*mMonster, mSkillDef->GetScaledCustomDataFloat("damage", ScalingLevels()));
}

int SkillControllerBase::CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage) {
  auto& buffs = caster.BuffDebuffs();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyInflictedDamage(mSkillDef.get(), damage);
  return ModifyDamageRegardingCaster(RoundToInt(damage));
}

int SkillControllerBase::CalculateDamageAfterTargetModifiers(MonsterController& target, int damage) {
  float received = float(ModifyDamageRegardingTarget(target, damage));
  auto& buffs = target.BuffDebuffs();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyReceivedDamage(*this, mSkillDef.get(), received);
  return RoundToInt(received);
}

int SkillControllerBase::CalculateHeal() const {
  return mSkillDef ? mSkillDef->GetScaledCustomDataInt("baseHeal", ScalingLevels()) : 0;
}

bool SkillControllerBase::DetermineInterruption(MonsterController& target) const {
  uint32_t flags = uint32_t(mSkillDef->interruptFlags);
  for (auto& buff : mMonster->BuffDebuffs()) flags |= uint32_t(buff->WillSkillExecutionInterruptTarget(*mSkillDef, target));
  InterruptFlags needed = InterruptFlags::None;
  switch (target.CurrentStateTag()) {
    case StateTags::IDLE: needed = InterruptFlags::Idle; break;
    case StateTags::MOVE: needed = InterruptFlags::Movement; break;
    case StateTags::CAST: needed = InterruptFlags::Cast; break;
    case StateTags::ATTACK: needed = InterruptFlags::Attack; break;
    case StateTags::CHANGE: needed = InterruptFlags::Change; break;
    default: break;
  }
  return (flags & uint32_t(needed)) != 0;
}

// --- Strikes ---

void SkillControllerBase::OnAttackMoment(const std::vector<MonsterController*>& targets) {
  MovementType movement = GetMovementType();
  bool shoots = movement == MovementType::Projectile || movement == MovementType::Disconnected_Projectile;
  const BuffDef* buff = battle().tables().BuffDefs[mSkillDef->buffDebuff()];
  if (buff && !buff->isDebuff) ProcessBuff(*mMonster);
  bool success = false;
  for (MonsterController* target : targets) {
    if (shoots)
      Shoot(*target);
    else if (movement == MovementType::Explosion)
      Explode(*target);
    success |= shoots || StrikeTarget(*target);
  }
  mMonster->TellSkillExecuted(*this, success, targets);
}

bool SkillControllerBase::StrikeTarget(MonsterController& target, std::optional<int> damageAfterCaster) {
  if (target.CurHP() <= 0 || !target.IsOnField()) return false;
  bool affected = target.IsAffectedBySkill(*mSkillDef, mMonster.Get());
  target.TellSkillEffect(*mSkillDef, *mMonster, affected);
  if (!affected) {
    target.TellDodged(*this);
    return false;
  }
  if (&target != mMonster.Get() && DetermineInterruption(target)) target.Interrupt(*this);
  if (mSkillDef->DoesDamage() || damageAfterCaster.value_or(0) > 0) {
    int damage = damageAfterCaster ? *damageAfterCaster : CalculateDamageAfterCasterModifiers();
    target.TakeDamage(*this, CalculateDamageAfterTargetModifiers(target, damage), CalculateDamageFlags());
  }
  if (int heal = CalculateHeal()) target.TakeHeal(*this, float(heal));
  if (target.CurHP() > 0) OnTargetStruck(target);
  return true;
}

void SkillControllerBase::OnTargetStruck(MonsterController& target) {
  const BuffDef* buff = battle().tables().BuffDefs[mSkillDef->buffDebuff()];
  if (buff && buff->isDebuff) ProcessBuff(target);
}

void SkillControllerBase::ProcessBuff(MonsterController& bearer) {
  if (int buff = mSkillDef->buffDebuff()) bearer.AddBuff(*this, buff);
}

// --- Shots ---

/// From the monster's body, level, at the height of the target's middle; falling or rising ones begin above or below the target.
ProjectileRecord SkillControllerBase::AimAt(MonsterController& target) const {
  const ProjectileMovementParams& params = mSkillDef->projectileMovementParams;
  const BattleEntity &from = mMonster->DynamicEntity(), &to = target.GetTrackeableEntity();
  ProjectileRecord shot;
  shot.power = params.projectilePower;
  shot.speed = params.projectileSpeed;
  shot.continueOnCollision = params.continueOnCollision;
  shot.shape =
      params.projectileShape == ProjectileShape::Box
          ? EntityShape(BoxEntity{params.projectileEntityWidth, params.projectileEntityHeight, params.projectileEntityDepth})
          : EntityShape(SphereEntity{params.projectileEntityRadius});
  if (GetMovementType() == MovementType::Disconnected_Projectile) {
    shot.initialPosition = {to.position.x, params.startOnGround ? 0 : params.offsetY, to.position.z};
    shot.direction = {0, params.startOnGround ? 1 : -1, 0};
    shot.up = {0, 0, 1};
    return shot;
  }
  shot.direction = mMonster->Forward();
  float halfHeight = from.GetHeight() / 2;
  float height =
      std::clamp(to.position.y, from.position.y - halfHeight + params.projectileEntityRadius, from.position.y + halfHeight);
  shot.initialPosition = Vec3(from.position.x, height, from.position.z) + shot.direction * from.GetDepth() * 0.5f;
  return shot;
}

Projectile& SkillControllerBase::Shoot(MonsterController& target, float turn, Vec3 offset) {
  ProjectileRecord record = AimAt(target);
  record.initialPosition += offset;
  if (turn != 0) record.direction = TurnAbout({0, 1, 0}, turn) * record.direction;
  Projectile& shot = Projectile::Launch(battle(), *this, target, record);
  shot.preCalculatedDamage = CalculateDamageAfterCasterModifiers();
  shot.OnTargetMonsterHit.Connect(
      this, [this](Projectile& hit, MonsterController& struck) { StrikeTarget(struck, hit.preCalculatedDamage); });
  shot.OnMissed.Connect(this, [this](Projectile& missed) { OnShotMissed(missed); });
  return shot;
}

void SkillControllerBase::OnShotMissed(Projectile& shot) {
  if (shot.TargetMonster && shot.TargetMonster->CurHP() > 0) shot.TargetMonster->TellDodged(*this);
}

/// Only to be seen: the blow itself lands at once.
void SkillControllerBase::Explode(MonsterController& target) {
  ProjectileRecord record = AimAt(target);
  record.initialPosition = target.DynamicEntity().position;
  record.shape = SphereEntity{mSkillDef->projectileMovementParams.projectileEntityRadius};
  Projectile& explosion = Projectile::Launch(battle(), *this, target, record);
  explosion.MarkAffected(target.DynamicEntity().id);
}
