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

/// From the server's copy of a buff to the clients' copies. Only the class knows what the payload means.
struct BuffMessageBase {
  uint32_t OwnerMonsterControllerNetId = 0;  // who bears it
  int buffId = 0;                            // its effector id
  Bytes Payload;
  DESCRIBE(BuffMessageBase, Nothing, FIELDS(OwnerMonsterControllerNetId, buffId, Payload))
};

/// A buff or debuff of a monster in battle. The monster that bears it owns it, on the server and on every client. This is the
/// plain kind; others derive from it and are made by BuffDebuffFactory. Hooks that say "server" are called only where the battle
/// is decided; what all others answer must be the same on both sides, as clients predict by it.
class BuffControllerBase : public Owner, public IBattleEffector {
 public:
  // --- Life ---

  /// Server: a new buff, with an identity of its own.
  void Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def,
                  int creationParam = 0);
  /// Client: as the server tells.
  void Initialize(MonsterController& monster, MonsterController& owner, std::shared_ptr<const BuffDef> def, int effectorId,
                  float lifeTimeRemaining, int buffLevel, int creationParam);
  /// Once after Initialize, on both sides; on clients the class's own data is there.
  virtual void OnCreate() {}
  /// Once when it ends, whatever ends it.
  virtual void OnDestroy() {}
  /// Server: its time is up; before OnDestroy.
  virtual void OnExpired() {}
  /// When its time is up; false keeps it.
  virtual bool ShouldExpire() { return true; }
  /// It was cast again, or began anew by itself.
  virtual void OnRefresh() {}
  /// Ends it. It stays in its monster's list until the server removes it.
  void Stop();
  /// Begins anew at the monster's next look at its buffs, which calls DoRestart. One that has ended doesn't.
  void Restart() { mShouldBeRestarted = !mShouldBeDestroyed; }
  void DoRestart();
  void SetLifetime(float seconds) { mTotalLifetime = mLifetimeRemaining = seconds; }

  /// Time passes. The server ends it and lets it act in steps; a client counts its time down and waits for the server's word.
  void UpdateOnServer(float seconds);
  void UpdateOnClient(float seconds);
  /// Server: a step of its action.
  virtual void OnSequentialEffect() {}
  /// Server: a step fell into the last update.
  bool SteppedInLastUpdate() const { return mSteppedInLastUpdate; }
  /// After the monster's state, on both sides.
  virtual void OnPostUpdate(float /*seconds*/) {}

  /// What the class adds to the buff's record.
  virtual void SerializeCustomData(ByteWriter&) const {}
  virtual void DeserializeCustomData(ByteReader&) {}
  /// On clients, from SendMessage().
  virtual void ReceiveMessage(ByteReader&) {}

  // --- What it is ---

  /// Who bears it.
  MonsterController& monster() const { return *mMonster; }
  /// Who cast it; may have gone since.
  MonsterController* OwnerMonster() const override { return mOwnerMonster.Get(); }
  const std::shared_ptr<const BuffDef>& Def() const { return mDef; }
  const IScaledDef* BattleEffectorData() const override { return mDef.get(); }
  uint32_t OwnerNetId() const override;
  int EffectorId() const override { return m_EffectorId; }
  const FX_CustomData* CustomFxData() const override { return nullptr; }
  int HashedOwnerMonsterUID() const override { return mHashedOwnerMonsterUID; }
  int CreationParam = 0;  // the class knows what it means
  int BuffLevel = 0;
  float LifeTimeRemaining() const { return mLifetimeRemaining; }
  float TotalLifetime() const { return mTotalLifetime; }
  /// How often it acts in a whole lifetime.
  int StepCount() const;
  bool ShouldBeDestroyed() const { return mShouldBeDestroyed; }
  bool ShouldBeRestarted() const { return mShouldBeRestarted; }

  // --- What it changes ---

  // Shares that are added to 1.
  virtual float CastSpeedModifier() const { return 0; }
  virtual float MoveSpeedModifier() const { return 0; }
  virtual float AttackSpeedModifier() const { return 0; }
  // One after the other, in the order of the list, on one running number.
  virtual void ModifyInflictedDamage(const IScaledDef* /*effect*/, float& /*damage*/) {}
  virtual void ModifyReceivedDamage(const IBattleEffector& /*source*/, const IScaledDef* /*effect*/, float& /*damage*/) {}
  virtual void ModifyReceivedHeal(const IBattleEffector& /*source*/, float& /*heal*/) {}
  virtual InterruptFlags WillSkillExecutionInterruptTarget(const SkillDef&, MonsterController& /*target*/) {
    return InterruptFlags::None;
  }

  // --- What it allows: one refusal counts ---

  virtual bool CanMove() const { return true; }
  virtual bool CanUseSkill(int /*skillIndex*/, int /*targetIndex*/) const { return true; }
  /// Server: just before a skill is used.
  virtual bool OnWillUseSkill(int /*skillIndex*/, int /*targetIndex*/, float /*castTimer*/) { return true; }
  virtual bool CanChangeMonster(const MonsterDataInBattle& /*next*/) const { return true; }
  virtual bool CanCollideWith(const BattleEntity&, const IScaledDef* /*effect*/) const { return true; }
  /// Whether the shot hits; may also turn it back.
  virtual bool AcceptsProjectileCollision(Projectile&) { return true; }
  /// False: others aim at the monster's place at home.
  virtual bool MovementIsTrackeable() const { return true; }
  /// Server: asked once for each attack of the bearer; true makes it miss.
  virtual bool SpoilsAttack() { return false; }

  // --- What it protects from: one yes counts ---

  virtual bool ProtectsFromSkillEffect(const SkillDef&, const MonsterController* /*attacker*/) const { return false; }
  virtual bool ProtectsFromBuffEffect(const BuffDef&, const MonsterController* /*attacker*/) const { return false; }
  virtual bool ProtectsFromBuffBeingAddedOrRefreshed(const BuffDef&, const IBattleEffector&) const { return false; }
  virtual bool ProtectsFromInterrupt() const { return false; }
  virtual bool ProtectsFromForcedChange() const { return false; }
  /// It moves the monster, which doesn't go home meanwhile.
  virtual bool OverridesMonsterMovement() const { return false; }
  /// Hit points that no blow can take.
  virtual int LeastHP() const { return 0; }
  /// False: a hit without damage isn't told.
  virtual bool AllowZeroDamageEvent(const IBattleEffector&, const IScaledDef* /*effect*/) const { return true; }

  // --- What it hears ---

  virtual void OnMonsterStateChange(StateTags) {}
  /// The bearer was hurt.
  virtual void OnDamageTaken(const DamageEventData&) {}
  virtual void OnHealTaken(float /*amount*/) {}
  virtual void OnSkillExecuted(const SkillDef&, bool /*success*/, const std::vector<MonsterController*>& /*targets*/) {}
  // Server. An effect reached the bearer, which another buff may have protected.
  virtual void OnSkillEffectReceived(const SkillDef&, bool /*isAffected*/, MonsterController* /*caster*/) {}
  virtual void OnBuffAdded(const BuffDef&) {}
  virtual void OnBuffEnded(const BuffDef&) {}
  virtual void OnMonsterDied(MonsterController&) {}
  /// Server: the bearer is about to leave the field.
  virtual void OnMonsterIsChanging() {}

  // --- Damage, as the server reckons it ---

  int CalculateDamageAfterModifiers(MonsterController& target, int customDamage = 0);
  /// 0 takes the definition's damage. Levels and buffs are the owner's.
  int CalculateDamageAfterCasterModifiers(float customBaseDamage = 0);
  int CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage);
  int CalculateDamageAfterTargetModifiers(MonsterController& target, int damage);

 protected:
  /// With each update, on both sides.
  virtual void OnUpdate(float /*seconds*/) {}
  /// By its own rules. A client's copy waits for the server's word.
  void Finish() {
    if (Decides()) Stop();
  }
  /// Server: what one step gets of a total; what doesn't divide comes with the last.
  int ShareOfStep(int total) const;
  /// Server: 0 takes the definition's damage. The HP that the bearer lost.
  int HurtBearer(int damage = 0);
  /// Whether this is the server's copy, where the battle is decided.
  bool Decides() const;
  Battle& battle() const;
  /// Server: to the same buff on all clients.
  template <class Record> void SendMessage(const Record& record) const {
    ByteWriter writer;
    writer.Write(record);
    SendPayload(writer.Take());
  }
  void SendPayload(Bytes payload) const;
  /// None on a server, and before the pictures are there.
  Ref<IFXController> Effects() const;
  /// The levels that the owner had when it cast the buff.
  const AttributeLevels& OwnerLevels() const { return mOwnerLevels; }

  Ref<MonsterController> mMonster;
  Ref<MonsterController> mOwnerMonster;
  std::shared_ptr<const BuffDef> mDef;

 private:
  void Step();
  void Expire();

  AttributeLevels mOwnerLevels;
  int m_EffectorId = 0;
  int mHashedOwnerMonsterUID = 0;
  float mLifetimeRemaining = 0;
  float mTotalLifetime = 0;
  float mSequentialTimer = 0;
  bool permanent = false;
  int mStepsDone = 0;  // in this lifetime
  bool mSteppedInLastUpdate = false;
  bool firstImmediateTickDone = false;
  bool mShouldBeDestroyed = false;
  bool mShouldBeRestarted = false;
};
