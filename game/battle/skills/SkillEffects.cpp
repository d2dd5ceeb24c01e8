// What a skill does when it strikes. Only the server does this.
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
  auto& buffs = caster.Buffs().All();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyInflictedDamage(mSkillDef.get(), damage);
  return ModifyDamageRegardingCaster(RoundToInt(damage));
}

int SkillControllerBase::CalculateDamageAfterTargetModifiers(MonsterController& target, int damage) {
  float received = float(ModifyDamageRegardingTarget(target, damage));
  auto& buffs = target.Buffs().All();
  for (size_t i = 0; i < buffs.size(); i++) buffs[i]->ModifyReceivedDamage(*this, mSkillDef.get(), received);
  return RoundToInt(received);
}

int SkillControllerBase::CalculateHeal() const {
  return mSkillDef ? mSkillDef->GetScaledCustomDataInt("baseHeal", ScalingLevels()) : 0;
}

bool SkillControllerBase::DetermineInterruption(MonsterController& target) const {
  uint32_t flags = uint32_t(mSkillDef->interruptFlags);
  for (auto& buff : mMonster->Buffs().All()) flags |= uint32_t(buff->WillSkillExecutionInterruptTarget(*mSkillDef, target));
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
  bool success = !IsSpoiled(targets) && Execute(targets);
  mMonster->TellSkillExecuted(*this, success, targets);
}

/// Whether a buff of its own monster makes this attack miss. Then clients are told that the targets dodged it.
bool SkillControllerBase::IsSpoiled(const std::vector<MonsterController*>& targets) const {
  bool attacks = std::ranges::any_of(targets, [&](MonsterController* target) { return target != mMonster.Get(); });
  if (!attacks || std::ranges::none_of(mMonster->Buffs().All(), [](auto& buff) { return buff->SpoilsAttack(); })) return false;
  for (MonsterController* target : targets) target->TellDodged(*this);
  return true;
}

bool SkillControllerBase::Execute(const std::vector<MonsterController*>& targets) {
  MovementType movement = GetMovementType();
  bool shoots = movement == MovementType::Projectile || movement == MovementType::Disconnected_Projectile;
  bool success = false;
  for (MonsterController* target : targets) {
    if (shoots)
      ShootAt(*target);
    else if (movement == MovementType::Explosion)
      Explode(*target);
    success |= shoots || StrikeTarget(*target);
  }
  const BuffDef* buff = battle().tables().BuffDefs[mSkillDef->buffDebuff()];
  if (buff && !buff->isDebuff) ProcessBuff(*mMonster);
  return success;
}

bool SkillControllerBase::CanAffect(const MonsterController& target) const {
  return target.Buffs().LetThrough(*mSkillDef, mMonster.Get());
}

bool SkillControllerBase::StrikeTarget(MonsterController& target, std::optional<int> damageAfterCaster) {
  if (target.CurHP() <= 0) return false;
  if (!target.IsOnField()) {  // it has left the field in time
    target.TellDodged(*this);
    return false;
  }
  bool affected = CanAffect(target);
  target.TellSkillEffect(*mSkillDef, *mMonster, affected);
  if (!affected) {
    target.TellDodged(*this);
    return false;
  }
  if (&target != mMonster.Get() && DetermineInterruption(target)) target.Interrupt(*this);
  if (DealsDamage()) {
    int damage = damageAfterCaster ? *damageAfterCaster : CalculateDamageAfterCasterModifiers();
    target.Hurt(*this, CalculateDamageAfterTargetModifiers(target, damage), CalculateDamageFlags());
  }
  if (int heal = CalculateHeal()) target.Heal(*this, float(heal));
  if (target.CurHP() > 0) OnTargetStruck(target);
  return true;
}

void SkillControllerBase::OnTargetStruck(MonsterController& target) {
  const BuffDef* buff = battle().tables().BuffDefs[mSkillDef->buffDebuff()];
  if (buff && buff->isDebuff) ProcessBuff(target);
}

void SkillControllerBase::ProcessBuff(MonsterController& bearer) {
  if (int buff = mSkillDef->buffDebuff()) bearer.Buffs().Add(*this, buff);
}

// --- Shots ---

Projectile& SkillControllerBase::Shoot(MonsterController& target, float turn, Vec3 offset) {
  ProjectileRecord record = Projectile::Aim(*mSkillDef, *mMonster, target);
  record.initialPosition += offset;
  if (turn != 0) record.direction = TurnAbout({0, 1, 0}, turn) * record.direction;
  Projectile& shot = Projectile::Launch(battle(), *this, target, record);
  shot.preCalculatedDamage = CalculateDamageAfterCasterModifiers();
  shot.OnTargetMonsterHit.Connect(
      this, [this](Projectile& hit, MonsterController& struck) { StrikeTarget(struck, hit.preCalculatedDamage); });
  shot.OnMissed.Connect(this, [this](Projectile& missed) { OnShotMissed(missed); });
  shot.OnDestroyed.Connect(this, [this] { m_shotsInFlight--; });
  m_shotsInFlight++;
  return shot;
}

void SkillControllerBase::OnShotMissed(Projectile& shot) {
  if (shot.TargetMonster && shot.TargetMonster->CurHP() > 0) shot.TargetMonster->TellDodged(*this);
}

/// Shows an explosion that hurts nobody: the damage was already done.
void SkillControllerBase::Explode(MonsterController& target) {
  ProjectileRecord record = Projectile::Aim(*mSkillDef, *mMonster, target);
  record.initialPosition = target.Body().Box().position;
  record.shape = SphereEntity{mSkillDef->projectileMovementParams.projectileEntityRadius};
  Projectile& explosion = Projectile::Launch(battle(), *this, target, record);
  explosion.MarkAffected(target.Body().Box().id);
}
