#pragma once
#include "engine/base/Signal.h"
#include "game/battle/IBattleEffector.h"
#include "game/battle/StatBonus.h"
#include "game/battle/monster/DamageEventData.h"
#include "game/battle/monster/StateTags.h"
#include "game/records/battle/MonsterDataInBattle.h"

class Battle;
class BattleEntity;
class IFXController;
class Projectile;
struct FX_CustomData;

/// A message from the server's copy of a buff to its copies on the clients. Only the buff's class knows what the payload means.
struct BuffMessageBase {
  uint32_t OwnerMonsterControllerNetId = 0;  // the monster that has the buff
  int buffId = 0;                            // its effector id
  Bytes Payload;
  DESCRIBE(BuffMessageBase, Nothing, FIELDS(OwnerMonsterControllerNetId, buffId, Payload))
};

/// A buff or debuff of a monster in battle. Its monster owns it, on the server and on every client. This class does nothing
/// special. Others derive from it, and BuffDebuffFactory makes them. Functions marked with "Server" are called only there. All
/// others must give the same answer on both sides, because clients predict with them.
class BuffControllerBase : public Owner, public IBattleEffector {
 public:
  // --- Life ---

  /// Server: for a new buff. It gets an effector id of its own.
  void Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def,
                  int creationParam = 0);
  /// Client: for a buff of which the server has told.
  void Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def, int effectorId,
                  float lifeTimeRemaining, int buffLevel, int creationParam);
  /// Called once after Initialize(). On a client, DeserializeCustomData() has been called before.
  virtual void OnCreate() {}
  /// Called once when the buff ends, for whatever reason.
  virtual void OnDestroy() {}
  /// Server: called when its time is up, before OnDestroy().
  virtual void OnExpired() {}
  /// Asked when its time is up. If it says no, the buff stays.
  virtual bool ShouldExpire() { return true; }
  /// Called when it begins again, because it was cast once more or has called Restart().
  virtual void OnRefresh() {}
  /// Ends it. It stays in the monster's list until the server removes it.
  void Stop();
  /// Lets it begin again when its monster next updates its buffs. Does nothing if it has ended.
  void Restart() { m_shouldBeRestarted = !m_shouldBeDestroyed; }
  void DoRestart();
  void SetLifetime(float seconds) { m_totalLifetime = m_lifetimeRemaining = seconds; }

  /// Lets time pass. The server makes its steps and ends it. A client only counts its time down.
  void UpdateOnServer(float seconds);
  void UpdateOnClient(float seconds);
  /// Server: called for each of its steps.
  virtual void OnSequentialEffect() {}
  /// Server: whether the last update included a step.
  bool SteppedInLastUpdate() const { return m_steppedInLastUpdate; }
  /// Called after the monster's state was updated, on both sides.
  virtual void OnPostUpdate(float /*seconds*/) {}

  /// Writes and reads what the class adds to the buff's record.
  virtual void SerializeCustomData(ByteWriter&) const {}
  virtual void DeserializeCustomData(ByteReader&) {}
  /// Client: gets what the server's copy has sent with SendMessage().
  virtual void ReceiveMessage(ByteReader&) {}

  // --- What it is ---

  /// The monster that has the buff.
  MonsterController& monster() const { return *mMonster; }
  /// The monster that cast it. Null if it has gone since.
  MonsterController* OwnerMonster() const override { return mOwnerMonster.Get(); }
  const std::shared_ptr<const BuffDef>& Def() const { return mDef; }
  const IScaledDef* BattleEffectorData() const override { return mDef.get(); }
  uint32_t OwnerNetId() const override;
  int EffectorId() const override { return m_EffectorId; }
  const FX_CustomData* CustomFxData() const override { return nullptr; }
  int HashedOwnerMonsterUID() const override { return m_hashedOwnerMonsterUID; }
  int CreationParam = 0;  // each class gives it a meaning of its own
  int BuffLevel = 0;
  float LifeTimeRemaining() const { return m_lifetimeRemaining; }
  float TotalLifetime() const { return m_totalLifetime; }
  /// How many steps it makes in its whole lifetime.
  int StepCount() const;
  bool ShouldBeDestroyed() const { return m_shouldBeDestroyed; }
  bool ShouldBeRestarted() const { return m_shouldBeRestarted; }

  // --- What it changes ---

  // These are added to 1: 0.1 means 10 % faster.
  virtual float CastSpeedModifier() const { return 0; }
  virtual float MoveSpeedModifier() const { return 0; }
  virtual float AttackSpeedModifier() const { return 0; }
  // The monster's buffs change the same number one after the other, in the order of its list.
  virtual void ModifyInflictedDamage(const IScaledDef* /*effect*/, float& /*damage*/) {}
  virtual void ModifyReceivedDamage(const IBattleEffector& /*source*/, const IScaledDef* /*effect*/, float& /*damage*/) {}
  virtual void ModifyReceivedHeal(const IBattleEffector& /*source*/, float& /*heal*/) {}
  virtual InterruptFlags WillSkillExecutionInterruptTarget(const SkillDef&, MonsterController& /*target*/) {
    return InterruptFlags::None;
  }

  // --- What it allows: if one buff refuses, it doesn't happen ---

  virtual bool CanMove() const { return true; }
  virtual bool CanUseSkill(int /*skillIndex*/, int /*targetIndex*/) const { return true; }
  virtual bool CanChangeMonster(const MonsterDataInBattle& /*next*/) const { return true; }
  virtual bool CanCollideWith(const BattleEntity&, const IScaledDef* /*effect*/) const { return true; }
  /// Whether a shot hits the monster. The buff may also turn the shot back here.
  virtual bool AcceptsProjectileCollision(Projectile&) { return true; }
  /// If false, others aim at the place where the monster stands when it is idle.
  virtual bool MovementIsTrackeable() const { return true; }
  /// Server: asked once for each attack of its monster. If true, the attack misses.
  virtual bool SpoilsAttack() { return false; }

  // --- What it protects from: one buff is enough ---

  virtual bool ProtectsFromSkillEffect(const SkillDef&, const MonsterController* /*attacker*/) const { return false; }
  virtual bool ProtectsFromBuffEffect(const BuffDef&, const MonsterController* /*attacker*/) const { return false; }
  virtual bool ProtectsFromBuffBeingAddedOrRefreshed(const BuffDef&, const IBattleEffector&) const { return false; }
  virtual bool ProtectsFromInterrupt() const { return false; }
  virtual bool ProtectsFromForcedChange() const { return false; }
  /// Whether the buff moves the monster. Then it doesn't run home by itself.
  virtual bool OverridesMonsterMovement() const { return false; }
  /// Damage can't lower the monster's hit points below this.
  virtual int LeastHP() const { return 0; }
  /// Whether clients hear of a hit that did no damage.
  virtual bool AllowZeroDamageEvent(const IBattleEffector&, const IScaledDef* /*effect*/) const { return true; }

  // --- What it hears ---

  virtual void OnMonsterStateChange(StateTags) {}
  /// Called when its monster was hurt.
  virtual void OnDamageTaken(const DamageEventData&) {}
  virtual void OnHealTaken(float /*amount*/) {}
  virtual void OnSkillExecuted(const SkillDef&, bool /*success*/, const std::vector<MonsterController*>& /*targets*/) {}
  // Server: called when a skill has reached its monster. `isAffected` is false if another buff protected it.
  virtual void OnSkillEffectReceived(const SkillDef&, bool /*isAffected*/, MonsterController* /*caster*/) {}
  virtual void OnBuffAdded(const BuffDef&) {}
  virtual void OnBuffEnded(const BuffDef&) {}
  virtual void OnMonsterDied(MonsterController&) {}
  /// Server: called before its monster leaves the field.
  virtual void OnMonsterIsChanging() {}

  // --- Damage, calculated by the server ---

  int CalculateDamageAfterModifiers(MonsterController& target, int customDamage = 0);
  /// With 0 it takes the definition's damage. The levels and buffs are those of the monster that cast it.
  int CalculateDamageAfterCasterModifiers(float customBaseDamage = 0);
  int CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage);
  int CalculateDamageAfterTargetModifiers(MonsterController& target, int damage);

 protected:
  /// Called in each update, on both sides.
  virtual void OnUpdate(float /*seconds*/) {}
  /// Ends it by its own rules. On a client this does nothing, as the server will tell.
  void Finish() {
    if (Decides()) Stop();
  }
  /// Server: divides a total among all steps. The last step gets the remainder, too.
  int ShareOfStep(int total) const;
  /// Server: hurts the monster that has the buff. With 0 it takes the definition's damage. Returns the hit points that were lost.
  int HurtBearer(int damage = 0);
  /// Whether this is the server's copy.
  bool Decides() const;
  Battle& battle() const;
  /// Server: sends a record to this buff's copies on all clients.
  template <class Record> void SendMessage(const Record& record) const {
    ByteWriter writer;
    writer.Write(record);
    SendPayload(writer.Take());
  }
  void SendPayload(Bytes payload) const;
  /// Null on a server, and on a client until the monster is shown.
  Ref<IFXController> Effects() const;
  /// The levels of the monster that cast it, at that time.
  const AttributeLevels& OwnerLevels() const { return m_ownerLevels; }

  Ref<MonsterController> mMonster;
  Ref<MonsterController> mOwnerMonster;
  std::shared_ptr<const BuffDef> mDef;

 private:
  void Step();
  void Expire();

  AttributeLevels m_ownerLevels;
  int m_EffectorId = 0;
  int m_hashedOwnerMonsterUID = 0;
  float m_lifetimeRemaining = 0;
  float m_totalLifetime = 0;
  float m_sequentialTimer = 0;
  bool permanent = false;
  int m_stepsDone = 0;  // steps in this lifetime
  bool m_steppedInLastUpdate = false;
  bool firstImmediateTickDone = false;
  bool m_shouldBeDestroyed = false;
  bool m_shouldBeRestarted = false;
};
