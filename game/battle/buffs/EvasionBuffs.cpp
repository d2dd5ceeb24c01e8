// Buffs that protect a monster because it can't be reached.
#include "game/battle/Battle.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/monster/MonsterController.h"
#include "game/battle/movement/MovementDef.h"
#include "game/battle/skills/StampedeSkill.h"

namespace Buffs {
/// Protects from the skills of all other monsters.
class OutOfReach : public BuffControllerBase {
 public:
  // The monster's own skills still work on it. A subclass that overrides this has to ask IsOther
  // itself to keep that exception.
  bool ProtectsFromSkillEffect(const SkillDef&, const MonsterController* attacker) const override { return IsOther(attacker); }

 protected:
  // A null attacker counts as another monster, so an effect without a known attacker is kept out
  // too.
  bool IsOther(const MonsterController* attacker) const { return attacker != mMonster.Get(); }
};

// Unlike the other buffs here, it doesn't answer collision questions but switches the body's
// collision off for as long as it lasts.
class Dodge : public OutOfReach {
 public:
  void OnCreate() override { mMonster->Body().PushDisableCollision(); }
  void OnDestroy() override { mMonster->Body().PopDisableCollision(); }
};

class FlyBuff : public OutOfReach {
 public:
  bool ProtectsFromBuffEffect(const BuffDef& buff, const MonsterController*) const override { return buff.name == "EvilOrbBuff"; }
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return false; }
  bool CanCollideWith(const BattleEntity&, const IScaledDef*) const override { return false; }
};

/// The monster runs below the ground, where only an earthquake reaches it.
class DigBuff : public OutOfReach {
 public:
  // Contact without an effect still counts. A Melee effect also touches the body, and then
  // ProtectsFromSkillEffect decides whether it works.
  bool CanCollideWith(const BattleEntity&, const IScaledDef* effect) const override {
    return !effect || (effect->movementType != MovementType::Projectile && effect->movementType != MovementType::Explosion &&
                       effect->movementType != MovementType::Beam);
  }
  // Narrower than in the base class: the protection holds only in the MOVE state, so a skill that
  // arrives during CAST takes effect.
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController* attacker) const override {
    return IsOther(attacker) && mMonster->CurrentStateTag() == StateTags::MOVE && skill.id != KnownSkills::Earthquake;
  }
  bool ProtectsFromBuffEffect(const BuffDef& buff, const MonsterController*) const override {
    return buff.name == "PlanetBuff" || buff.name == "EvilOrbBuff";
  }
};

/// Skills can't hit the monster while it is idle or about to leave. Light and SoulPierce can, and a VortexBuff on it takes the
/// protection away.
class Immaterial : public OutOfReach {
 public:
  // Outside CAST and ATTACK, effects that aren't Light pass through the body. That includes MOVE,
  // where ProtectsFromSkillEffect gives no protection, so the two methods don't cover the same
  // states.
  bool CanCollideWith(const BattleEntity&, const IScaledDef* effect) const override {
    StateTags state = mMonster->CurrentStateTag();
    return !effect || IsHeld() || effect->attribute == Attribute::Light || state == StateTags::CAST || state == StateTags::ATTACK;
  }
  bool ProtectsFromBuffEffect(const BuffDef& buff, const MonsterController*) const override {
    return !IsHeld() && buff.name == "PlanetBuff";
  }
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController* attacker) const override {
    if (IsHeld() || !IsOther(attacker) || skill.attribute == Attribute::Light || skill.id == KnownSkills::SoulPierce)
      return false;
    StateTags state = mMonster->CurrentStateTag();
    return state == StateTags::IDLE || state == StateTags::CHANGE;
  }

 private:
  // Asked anew at each check, so the protection returns as soon as the VortexBuff is gone.
  bool IsHeld() const { return mMonster->Buffs().Find("VortexBuff"); }
};

/// The monster is so fast that only two skills can hit it.
class NinjaDashBuff : public OutOfReach {
 public:
  // A shot's contact and its skill effect are separate checks, and NetThrow has to be let through
  // by both.
  bool AcceptsProjectileCollision(Projectile& shot) override {
    return IsSkill(shot.GetBattleEffectorData(), KnownSkills::NetThrow);
  }
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController* attacker) const override {
    return IsOther(attacker) && skill.id != KnownSkills::NetThrow && skill.id != KnownSkills::SeekerBolt;
  }
  bool ProtectsFromBuffEffect(const BuffDef& buff, const MonsterController*) const override { return buff.name == "EvilOrbBuff"; }
  bool CanChangeMonster(const MonsterDataInBattle&) const override { return false; }
};

/// The monster can't be interrupted or forced to leave. While the herd runs, nothing can hit it.
class StampedeBuff : public BuffControllerBase {
 public:
  bool ProtectsFromInterrupt() const override { return true; }
  bool ProtectsFromForcedChange() const override { return true; }
  // There is no test for the attacker here, so while the herd hides the monster its own skills are
  // refused as well.
  bool ProtectsFromSkillEffect(const SkillDef&, const MonsterController*) const override { return IsHidden(); }
  bool CanCollideWith(const BattleEntity&, const IScaledDef*) const override { return !IsHidden(); }

 private:
  bool IsHidden() const {
    // The cast gives null if there is no current skill or if it is another one. The monster then
    // counts as visible and can be hit.
    auto* stampede = dynamic_cast<StampedeSkill*>(mMonster->CurrentSkill());
    return stampede && stampede->IsHidden();
  }
};

/// Moves the monster up and down along a curve while the buff lasts.
class JumpCurve : public BuffControllerBase {
 public:
  // Only the pointer is kept, so the text must outlive the buff. The subclasses pass string
  // literals.
  explicit JumpCurve(const char* curve) : m_curve(curve) {}
  void OnCreate() override { m_start = mMonster->Body().Position(); }
  bool MovementIsTrackeable() const override { return false; }
  bool OverridesMonsterMovement() const override { return true; }
  void OnPostUpdate(float seconds) override {
    // Time is added after the move, so the first update uses the curve's start. With a lifetime of
    // 2 s and m_time at 0.5, share is 0.25. Without a positive lifetime it is 1, which avoids a
    // division by zero.
    float share = mDef->lifeTimeInSecs > 0 ? m_time / mDef->lifeTimeInSecs : 1;
    // The height is added to the start position and not to the present one, so steps don't add up.
    // This also holds x and z at their start values.
    mMonster->Body().SetPosition(m_start + Vec3(0, GetMovementDef(m_curve).curveY.At(share), 0));
    m_time += seconds;
  }

 protected:
  // An empty slot gives Insta. DigJump thus refuses it, but Jump's test for Melee lets it pass,
  // which is why Jump checks the skill for null as well.
  MovementType WayOf(int skillIndex) const {
    SkillControllerBase* skill = mMonster->GetSkill(skillIndex);
    return skill ? skill->GetMovementType() : MovementType::Insta;
  }
  Vec3 m_start{0};

 private:
  const char* m_curve;
  float m_time = 0;  // seconds since the jump began
};

class DigJump : public JumpCurve {
 public:
  DigJump() : JumpCurve("Buff_Dig_Jump") {}
  // The buff can end between two updates with the body still off its start height, so y is put
  // back while x and z stay as they are.
  void OnDestroy() override {
    mMonster->Body().SetPosition({mMonster->Body().Position().x, m_start.y, mMonster->Body().Position().z});
  }
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController*) const override {
    return skill.id == KnownSkills::Earthquake;
  }
  bool CanUseSkill(int skillIndex, int) const override { return WayOf(skillIndex) == MovementType::Melee; }
};

/// While the monster is high enough, it escapes whatever comes along the ground.
class Jump : public JumpCurve {
 public:
  Jump() : JumpCurve("Buff_Jump") {}
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController*) const override {
    if (skill.id == KnownSkills::Earthquake) return true;
    if (!CanBeJumped(skill)) return false;
    const BattleEntity& body = mMonster->Body().Box();
    // Compares the lower edge of the body. With a height of 1.6, a centre at y 2.5 gives 1.7 and
    // protects, but a centre at 2.0 gives 1.2 and doesn't.
    return body.position.y - body.GetHeight() / 2 > heightToDodge;
  }
  bool CanUseSkill(int skillIndex, int) const override {
    SkillControllerBase* skill = mMonster->GetSkill(skillIndex);
    return WayOf(skillIndex) != MovementType::Melee && skill && skill->SkillID() != KnownSkills::HighJump;
  }

 private:
  // Measured from y = 0 and not from the height where the jump began.
  static constexpr float heightToDodge = 1.5f;
};

/// Turns back shots that come straight at the monster. Beams and explosions don't hurt it.
class MirrorBuff : public BuffControllerBase {
 public:
  void OnCreate() override {
    // The handlers only show the effect, so the side that decides doesn't need them. They capture
    // this, so OnDestroy has to disconnect them.
    if (Decides()) return;
    mMonster->ContactedWithProjectileEvent.Connect(this, [this] { ShowReflection(); });
    mMonster->SkillEffectReceivedEvent.Connect(this, [this](MonsterController*, int skillId, bool isAffected) {
      const SkillDef* skill = battle().tables().SkillDefs[skillId];
      // A beam shows the reflection even if it is reported as having affected the monster. For an
      // unknown skill id only isAffected counts.
      if (!isAffected || (skill && skill->movementType == MovementType::Beam)) ShowReflection();
    });
  }
  void OnDestroy() override {
    mMonster->ContactedWithProjectileEvent.Disconnect(this);
    mMonster->SkillEffectReceivedEvent.Disconnect(this);
  }
  bool AcceptsProjectileCollision(Projectile& shot) override {
    const IScaledDef* effect = shot.GetBattleEffectorData();
    // For unit vectors, -1 means exactly head-on, and -0.9 allows about 25 degrees to each side. A
    // shot from the side or from behind is accepted as a normal hit.
    bool comesHeadOn = glm::dot(shot.Direction, mMonster->Forward()) <= -0.9f;
    if (!comesHeadOn || effect->movementType == MovementType::Explosion || IsSkill(effect, KnownSkills::GhostArrow)) return true;
    shot.TurnBack(*mMonster);
    // The shot has been turned back, so it must not count as a hit on this monster too.
    return false;
  }
  bool ProtectsFromSkillEffect(const SkillDef& skill, const MonsterController*) const override { return IsReflected(skill); }
  bool ProtectsFromBuffEffect(const BuffDef& buff, const MonsterController*) const override { return IsReflected(buff); }
  void ModifyReceivedDamage(const IBattleEffector&, const IScaledDef* effect, float& damage) override {
    // Only beams of skills are set to zero. Damage from a buff keeps its value here.
    if (AsSkill(effect) && effect->movementType == MovementType::Beam) damage = 0;
  }

 private:
  static bool IsReflected(const IScaledDef& effect) {
    return effect.movementType == MovementType::Beam || effect.movementType == MovementType::Explosion;
  }
  void ShowReflection() {
    if (Ref<IFXController> effects = Effects()) effects->Buff_PlayCustomFX("projectileReflected", *this);
  }
};
}  // namespace Buffs

// OutOfReach and JumpCurve serve only as bases and have no entry. These classes read no custom
// data, so the entries list no parameter names.
void AddEvasionBuffs(BuffMakers& makers) {
  makers["Dodge"] = NewBuff<Buffs::Dodge>;
  makers["FlyBuff"] = NewBuff<Buffs::FlyBuff>;
  makers["DigBuff"] = NewBuff<Buffs::DigBuff>;
  makers["Immaterial"] = NewBuff<Buffs::Immaterial>;
  makers["NinjaDashBuff"] = NewBuff<Buffs::NinjaDashBuff>;
  makers["StampedeBuff"] = NewBuff<Buffs::StampedeBuff>;
  makers["DigJump"] = NewBuff<Buffs::DigJump>;
  makers["Jump"] = NewBuff<Buffs::Jump>;
  makers["MirrorBuff"] = NewBuff<Buffs::MirrorBuff>;
}
