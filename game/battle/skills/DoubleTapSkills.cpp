// Skills with two taps: the first one draws an arrow, the second one shoots it.
#include "game/battle/monster/MonsterController.h"
#include "game/battle/projectiles/Projectile.h"
#include "game/battle/skills/SkillMakers.h"

namespace Skills {
/// How many seconds of the cast are left on the client.
struct DoubleTapMessage {
  float clientCastTimer = 0;
  DESCRIBE(DoubleTapMessage, Nothing, FIELDS(clientCastTimer))
};

/// The second tap must come at the right moment, around the middle point: then it is a critical hit. If it comes too early, the
/// arrow misses. Otherwise, or without a second tap, it is a normal shot.
class DoubleTapCast : public SkillControllerBase {
 public:
  SkillAvailability CanBeUsed() const override;
  void ClientUse(float) override { waitForArrowToBeFired = CurrentState() == SkillStates::CASTING; }
  bool Use(float castTimer) override;
  void ReceiveMessage(ByteReader& reader) override { mMonster->SetCastTimer(reader.Read<DoubleTapMessage>().clientCastTimer); }
  void OnMonsterStateChanged(StateTags state) override {
    if (state == StateTags::IDLE) waitForArrowToBeFired = false;
  }
  void ShootAt(MonsterController& target) override {
    m_flyingIsCritical = m_aim == Aim::Critical;
    Shoot(target, m_aim == Aim::Miss ? besideTheTarget : 0);
    m_aim = Aim::Plain;
  }

 protected:
  enum class Aim { Plain, Critical, Miss };
  Aim m_aim = Aim::Plain;
  bool m_flyingIsCritical = false;  // this belongs to the flying arrow, as the next one may already be drawn

 private:
  static constexpr float besideTheTarget = 20;      // degrees by which an arrow that must miss is turned
  static constexpr float toleratedLateness = 0.3f;  // seconds by which the cast on the client may differ from the server's
  Aim Judge(float secondsSinceBegin) const;

  bool m_tappedTwice = false;
  bool waitForArrowToBeFired = false;  // client: the second tap was made, and another one does nothing
};

SkillAvailability DoubleTapCast::CanBeUsed() const {
  if (waitForArrowToBeFired) return SkillAvailability::MONSTER_NOT_IDLE;
  if (!Enabled) return SkillAvailability::PREVENTED_BY_SKILL;
  for (auto& buff : mMonster->Buffs().All())
    if (!buff->CanUseSkill(m_skillIndex, 0)) return SkillAvailability::PREVENTED_BY_BUFF;
  if (CurrentState() == SkillStates::INACTIVE) return SkillAvailability::PLAYER_INPUT_DISABLED;
  StateTags state = mMonster->CurrentStateTag();
  if (CurrentState() == SkillStates::CASTING && state == StateTags::CAST) return SkillAvailability::AVAILABLE;
  if (IsTurbo() && !TurboIsReady()) return SkillAvailability::IS_TURBO_NOT_READY;
  if (mMonster->CurMP() < float(ModifiableMpCost())) return SkillAvailability::NOT_ENOUGH_MP;
  return state == StateTags::IDLE ? SkillAvailability::AVAILABLE : SkillAvailability::MONSTER_NOT_IDLE;
}

bool DoubleTapCast::Use(float castTimer) {
  if (CurrentState() != SkillStates::CASTING) {
    if (castTimer > 0.001f || !SkillControllerBase::Use(castTimer)) return false;
    m_tappedTwice = false;
    m_aim = Aim::Plain;
    return true;
  }
  if (mMonster->CurrentStateTag() != StateTags::CAST || std::exchange(m_tappedTwice, true)) return false;
  float left = mMonster->CastTimer();
  if (std::isfinite(castTimer)) left = std::clamp(castTimer, left - toleratedLateness, left + toleratedLateness);
  m_aim = Judge(ModifiableCastTime() - left);
  ForceImmediateCast = true;
  GoTo_CASTING();
  SendMessage(DoubleTapMessage());
  return true;
}

DoubleTapCast::Aim DoubleTapCast::Judge(float secondsSinceBegin) const {
  float total = ModifiableCastTime();
  float middle = total * mSkillDef->GetCustomDataFloat("middlePoint");
  float reach = total * mSkillDef->GetCustomDataFloat("threshold") * 0.5f;
  if (std::abs(secondsSinceBegin - middle) <= reach + 0.0001f) return Aim::Critical;
  return secondsSinceBegin < total * mSkillDef->GetCustomDataFloat("cooldownPoint") ? Aim::Miss : Aim::Plain;
}

class CriticalArrow : public DoubleTapCast {
 public:
  int ModifyDamageRegardingCaster(int damage) override {
    return m_aim == Aim::Critical ? damage * ToInt(mSkillDef->GetCustomDataFloat("criticalFactor")) : damage;
  }
  uint32_t CalculateDamageFlags() const override { return m_flyingIsCritical ? DamageFlags::Critical : DamageFlags::None; }
};

/// Adds its debuff only after a critical hit.
class ArrowWithDebuff : public DoubleTapCast {
 public:
  void OnTargetStruck(MonsterController& target) override {
    if (m_flyingIsCritical) DoubleTapCast::OnTargetStruck(target);
  }
};
}  // namespace Skills

void AddDoubleTapSkills(SkillMakers& makers) {
  makers["DoubleTapCast"] = {NewSkill<Skills::DoubleTapCast>, "middlePoint threshold cooldownPoint"};
  makers["CriticalArrow"] = {NewSkill<Skills::CriticalArrow>, "middlePoint threshold cooldownPoint criticalFactor"};
  makers["ArrowWithDebuff"] =
      makers["StoppingArrow"] = {NewSkill<Skills::ArrowWithDebuff>, "middlePoint threshold cooldownPoint"};
}
