// The kinds of orbs.
#include "game/battle/Battle.h"
#include "game/battle/buffs/BaseOrbBuff.h"
#include "game/battle/buffs/BuffMakers.h"
#include "game/battle/monster/MonsterController.h"

namespace Buffs {
class WaterOrbBuff : public BaseOrbBuff {
 public:
  void OnSequentialEffect() override {
    mMonster->Heal(*this, float(ShareOfStep(ToInt(mDef->GetScaledCustomDataFloat("totalHeal", OwnerLevels())))));
  }
};

/// Hurts the enemy when it touches it. If the definition says so, it ends with that.
class BurstingOrb : public BaseOrbBuff {
 protected:
  void OnEnemyTouched(MonsterController& enemy) override {
    Hurt(enemy);
    if (mDef->GetCustomDataBool("explodesOnEnemyCollision")) Explode();
  }
};

/// Can hurt many times, with a pause after each hit.
class LastingOrb : public BaseOrbBuff {
 public:
  void Explode() override {}

 protected:
  void OnUpdate(float seconds) override {
    m_rest -= seconds;
    BaseOrbBuff::OnUpdate(seconds);
  }
  bool MayHurt() {
    if (m_rest > 0) return false;
    m_rest = Rest();
    return true;
  }
  /// Seconds between two hits.
  virtual float Rest() const { return 1.5f; }

 private:
  float m_rest = 0;  // seconds until it can hurt again
};

/// When it hurts the enemy, it also hurts its own monster if that is near.
class EvilOrbBuff : public LastingOrb {
 protected:
  void OnEnemyTouched(MonsterController& enemy) override {
    if (!MayHurt()) return;
    Hurt(enemy);
    if (glm::distance(Orb()->Position(), mMonster->Body().Position()) <= maxDistanceToHurtCaster) Hurt(*mMonster);
  }
  int DamageOfOwner() const override { return RoundToInt(mDef->GetScaledCustomDataFloat("damage", OwnerLevels())); }

 private:
  static constexpr float maxDistanceToHurtCaster = 3;
};

struct BounceMessage {
  int messageType = 3;
  int clockwise = 1;
  float angle = 0;
  Vec3 bouncePosition{0};
  DESCRIBE(BounceMessage, Nothing, FIELDS(messageType, clockwise, angle, bouncePosition))
};

/// Turns round when it touches something.
class SuperOrbBuff : public LastingOrb {
 public:
  void ReceiveMessage(ByteReader& reader) override {
    ByteReader copy = reader;
    if (copy.Read<int>() != BOUNCE) return LastingOrb::ReceiveMessage(reader);
    auto bounce = reader.Read<BounceMessage>();
    m_clockwise = bounce.clockwise;
    currentAngle = bounce.angle;
    if (Projectile* orb = Orb()) orb->Entity().position = bounce.bouncePosition;
  }

 protected:
  void OnEnemyTouched(MonsterController& enemy) override {
    if (!MayHurt()) return;
    Hurt(enemy);
    Bounce();
  }
  void OnShotTouched(Projectile&) override {
    if (MayHurt()) Bounce();
  }
  float Rest() const override { return mDef->GetCustomDataFloat("damageCooldownTime"); }

 private:
  void Bounce() {
    m_clockwise = m_clockwise == 1 ? -1 : 1;
    SendMessage(BounceMessage{BOUNCE, m_clockwise, currentAngle, Orb()->Position()});
  }
};

/// Stops the next shot that would hit its monster, and ends with that.
class RockOrbBuff : public BaseOrbBuff {
 public:
  bool AcceptsProjectileCollision(Projectile& shot) override {
    if (ShouldBeDestroyed() || !ReactsTo(shot)) return true;
    if (Decides()) OnShotTouched(shot);
    return false;
  }
  void Explode() override {
    if (ShouldBeDestroyed() || !Decides()) return;
    Show(PLAY_CUSTOM_EVENT, "Disappear");
    Stop();
  }
};
}  // namespace Buffs

#define ORB_PARAMS                                                                                                   \
  "radius size speed clockwise spawnAngle originY sameY direction reactsToEnemyProjectiles reactsToAllyProjectiles " \
  "reactsToEnemyOrbs reactsToAllyOrbs explodesOnEnemyCollision"

void AddOrbBuffs(BuffMakers& makers) {
  makers["BaseOrbBuff"] = {NewBuff<BaseOrbBuff>, ORB_PARAMS};
  makers["WaterOrbBuff"] = {NewBuff<Buffs::WaterOrbBuff>, ORB_PARAMS " totalHeal"};
  makers["FireOrbBuff"] = makers["ElectricOrbBuff"] = {NewBuff<Buffs::BurstingOrb>, ORB_PARAMS " damage"};
  makers["EvilOrbBuff"] = {NewBuff<Buffs::EvilOrbBuff>, ORB_PARAMS " damage"};
  makers["SuperOrbBuff"] = {NewBuff<Buffs::SuperOrbBuff>, ORB_PARAMS " damage damageCooldownTime"};
  makers["RockOrbBuff"] = {NewBuff<Buffs::RockOrbBuff>, ORB_PARAMS};
}
