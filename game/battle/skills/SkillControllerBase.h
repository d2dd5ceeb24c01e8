#pragma once
#include "engine/base/Signal.h"
#include "game/battle/IBattleEffector.h"
#include "game/battle/StatBonus.h"
#include "game/battle/monster/DamageEventData.h"
#include "game/battle/monster/StateTags.h"
#include "game/battle/skills/SkillDisplay.h"
#include "game/records/tables/MonsterDef.h"

class Battle;
class BattleEntity;
class BuffControllerBase;
class IFXController;
class Projectile;
struct FX_CustomData;

/// Why a skill can or can't be used.
enum class SkillAvailability {
  NULL_SKILL,
  AVAILABLE,
  NOT_ENOUGH_MP,
  MONSTER_NOT_IDLE,
  IS_TURBO_NOT_READY,
  PREVENTED_BY_BUFF,
  PREVENTED_BY_SKILL,
  PLAYER_INPUT_DISABLED
};
ENUM(SkillAvailability, NULL_SKILL, AVAILABLE, NOT_ENOUGH_MP, MONSTER_NOT_IDLE, IS_TURBO_NOT_READY, PREVENTED_BY_BUFF,
     PREVENTED_BY_SKILL, PLAYER_INPUT_DISABLED)

enum class SkillStates { READY, INACTIVE, CASTING, ATTACK };
ENUM(SkillStates, READY, INACTIVE, CASTING, ATTACK)

/// From the server's copy of a skill to the clients' copies. Only the class knows what the payload means.
struct SkillMessageBase {
  uint32_t OwnerMonsterControllerNetId = 0;
  int SkillControllerId = 0;
  Bytes Payload;
  DESCRIBE(SkillMessageBase, Nothing, FIELDS(OwnerMonsterControllerNetId, SkillControllerId, Payload))
};

/// One skill of a monster in battle. Its monster owns it, on the server and on every client. This is the plain kind; others
/// derive from it and are made by SkillFactory. What an operation does where the battle is decided stands beside what it does on
/// clients; those that say "server" are called there only.
class SkillControllerBase : public Owner, public IBattleEffector {
 public:
  using States = SkillStates;
  static constexpr int AUX_CONTROLLER = 100;  // added to the slot for the id of an auxiliary controller

  // --- Life ---

  /// Also begins anew with another definition. None: an empty slot.
  virtual void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux);
  /// Once, before it ends or is replaced. Who overrides it calls it.
  virtual void OnDestroy() {}
  Signal<> OnInitializedEvent;
  /// What the class adds to the monster's state, for clients that come late.
  virtual void Serialize(ByteWriter&) const {}
  virtual void Deserialize(ByteReader&) {}
  /// On clients, from SendMessage().
  virtual void ReceiveMessage(ByteReader&) {}

  // --- What it is ---

  MonsterController& monster() const { return *mMonster; }
  const std::shared_ptr<const SkillDef>& SkillDefinition() const { return mSkillDef; }
  int SkillIndex() const { return m_skillIndex; }
  int ControllerID() const { return m_ControllerID; }
  /// -1 for an empty slot.
  virtual int SkillID() const { return mSkillDef ? mSkillDef->id : -1; }
  virtual bool IsTurbo() const { return mIsTurbo; }
  void ForceSetIsTurbo(bool isTurbo) { mIsTurbo = isTurbo; }
  MonsterController* OwnerMonster() const override { return mMonster.Get(); }
  const IScaledDef* BattleEffectorData() const override { return mSkillDef.get(); }
  uint32_t OwnerNetId() const override;
  int EffectorId() const override { return m_ControllerID; }
  const FX_CustomData* CustomFxData() const override { return nullptr; }
  int HashedOwnerMonsterUID() const override { return mHashedOwnerMonsterUID; }

  // --- State ---

  bool Enabled = true;  // whether it may be used at all
  SkillStates CurrentState() const { return mCurrentState; }
  Signal<int, SkillStates> StateChangedEvent;  // not for states that the server tells
  void ClientSetState(SkillStates state) { mCurrentState = state; }
  virtual void GoTo_READY() { GoTo(SkillStates::READY); }
  void GoTo_INACTIVE() { GoTo(SkillStates::INACTIVE); }
  void GoTo_CASTING() { GoTo(SkillStates::CASTING); }
  void GoTo_ATTACK() { GoTo(SkillStates::ATTACK); }
  bool IsReady() const { return Enabled && mCurrentState == SkillStates::READY; }
  // What its monster did or bears now, on both sides.
  virtual void OnMonsterStateChanged(StateTags) {}
  virtual void OnSkillExecuted(int /*skillId*/, bool /*success*/) {}
  virtual void OnBuffAdded(const BuffControllerBase&) {}
  virtual void OnBuffEnded(const BuffControllerBase&) {}
  /// Each frame and tick, on both sides.
  virtual void Update(float /*seconds*/) {}

  // --- Time and cost ---

  virtual float ModifiableCastTime() const;
  virtual int ModifiableMpCost() const { return m_modifiableMpCost.GetTotalValue(); }
  /// Replace what the definition says.
  void SetModifiableCastTime(float seconds) { m_modifiableCastTime.SetBaseValue(seconds); }
  void SetModifiableMpCost(int cost) { m_modifiableMpCost.SetBaseValue(cost); }
  // Given back with the token.
  StatBonus AddRelativeCastTimeBonus(float share);
  StatBonus AddAbsoluteCastTimeBonus(float seconds);
  StatBonus AddAbsoluteMpCostBonus(int cost);

  // --- Use ---

  virtual SkillAvailability CanBeUsed() const;
  /// On the client whose player pressed it, before the server knows.
  virtual void ClientUse(float /*castTimer*/) {}
  /// Server: the player's command. False: refused.
  virtual bool Use(float castTimer);
  /// Server: the cast is to end at once.
  bool ForceImmediateCast = false;
  /// Server: whether a turbo can't be used again after this cast.
  virtual bool UsesUpTurbo() const { return IsTurbo() && !mSkillDef->infiniteTurbo; }
  /// By its monster's style.
  virtual bool TurboIsReady() const;
  /// Server: the moment at which it strikes, within the monster's ATTACK. Tells all that the skill was executed.
  void OnAttackMoment(const std::vector<MonsterController*>& targets);
  /// Server: what it does then. By the kind of its movement it strikes its targets or lets shots fly; after that its monster gets
  /// the skill's buff, unless that is a harmful one. False: it was without effect.
  virtual bool Execute(const std::vector<MonsterController*>& targets);
  /// Server: the effect reaches the target, unless something protects it. Shots bring the damage that was fixed when they left.
  /// False: it was without effect.
  bool StrikeTarget(MonsterController& target, std::optional<int> damageAfterCaster = {});
  /// Server: whether nothing protects the target.
  virtual bool CanAffect(const MonsterController& target) const;
  /// Server: whether a strike hurts.
  virtual bool DealsDamage() const { return mSkillDef->DoesDamage(); }
  /// Server: what it does to a target that it struck, beside damage and heal: by default its buff, where that is a harmful one.
  virtual void OnTargetStruck(MonsterController& target);
  /// Server: lets its shots fly, one by default.
  virtual void ShootAt(MonsterController& target) { Shoot(target); }
  /// Server: lets a shot fly from the monster to the target, turned to the side by so many degrees.
  Projectile& Shoot(MonsterController& target, float turn = 0, Vec3 offset = Vec3(0));
  /// Server: one of its shots ended without having touched its target.
  virtual void OnShotMissed(Projectile& shot);
  bool HasShotsInFlight() const { return mShotsInFlight > 0; }
  /// Server: gives the skill's own buff, if it has one.
  virtual void ProcessBuff(MonsterController& bearer);
  /// Server: the owner took damage.
  virtual void OnDamageTaken(const DamageEventData&) {}
  /// Server: it was used, and waits for what its monster meets. Until then another use is in vain.
  virtual bool LiesInWait() const { return false; }
  /// Server: whether a strike breaks off what the target does now.
  bool DetermineInterruption(MonsterController& target) const;

  // --- Damage and heal ---

  int CalculateDamageAfterModifiers(MonsterController& target);
  /// The definition's damage as this skill and the owner's buffs make it.
  int CalculateDamageAfterCasterModifiers();
  int CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage);
  int CalculateDamageAfterTargetModifiers(MonsterController& target, int damage);
  int CalculateHeal() const;
  virtual int ModifyDamageRegardingCaster(int damage) { return damage; }
  virtual int ModifyDamageRegardingTarget(MonsterController& /*target*/, int damage) { return damage; }
  virtual uint32_t CalculateDamageFlags() const { return DamageFlags::None; }
  /// What its numbers grow with: the owner's levels, for a copied skill others.
  const AttributeLevels& ScalingLevels() const;
  AttributeLevels mockupAttributeLevels;
  std::optional<MonsterMovementParams> mockupMonsterMovementParams;  // instead of the race's

  // --- Movement during the monster's MOVE ---

  /// To its target, before it strikes.
  bool Runs() const;
  virtual MovementType GetMovementType() const { return mSkillDef ? mSkillDef->movementType : MovementType::Insta; }
  virtual MovementParams GetMovementParams() const { return mSkillDef ? mSkillDef->movementParams : MovementParams(); }
  /// The skill itself moves the monster, in MoveOnUpdate.
  virtual bool OverridesMonsterMovement() const { return false; }
  virtual void MoveOnEnter() {}
  virtual void MoveOnUpdate(float /*seconds*/) {}
  virtual void MoveOnExit() {}
  /// Server: whether the monster is where it strikes, for a skill that moves it.
  virtual bool HasArrived() const { return false; }
  /// Server: after so many seconds without arrival it has missed.
  virtual float MoveTimeLimit() const { return 3; }
  /// False: others aim at the monster's place at home.
  virtual bool MovementIsTrackeable() const { return true; }
  /// Where to run to instead of the target; none for most.
  virtual BattleEntity* GetCustomTarget(MonsterController* /*target*/) { return nullptr; }

  // --- What is shown of it ---

  SkillDisplay display;  // names and icons that differ from the definition's
  virtual bool GetSkillCastIsTurbo() const { return IsTurbo(); }
  virtual std::string GetDisplayableName() const { return display.Name(mSkillDef.get()); }
  virtual std::string GetFxName() const { return mSkillDef ? mSkillDef->fxName : ""; }
  virtual int GetDisplayableIconIndex_Cast() const { return display.CastIcon(mSkillDef.get()); }
  virtual int GetDisplayableIconIndex_Button() const { return display.ButtonIcon(mSkillDef.get()); }
  virtual int GetDisplayableMpCost() const { return ModifiableMpCost(); }

  // --- Targets ---

  /// True: they are decided. False: an index must pick one of them.
  static bool GetPossibleTargets(MonsterController& monster, TargetType targetType, std::vector<MonsterController*>& targets);
  /// The index is a player's number. Empty when there is no such target.
  static std::vector<MonsterController*> GetSelectedTargetsFromIndex(MonsterController& monster, int targetIndex,
                                                                     TargetType targetType);

 protected:
  void GoTo(SkillStates state);
  /// Whether this is the server's copy, where the battle is decided.
  bool Decides() const;
  /// Server: to the same controller on all clients.
  template <class Record> void SendMessage(const Record& record) const {
    ByteWriter writer;
    writer.Write(record);
    SendPayload(writer.Take());
  }
  Battle& battle() const;
  /// None on a server, and before the pictures are there.
  Ref<IFXController> Effects() const;

  Ref<MonsterController> mMonster;
  std::shared_ptr<const SkillDef> mSkillDef;
  bool clampCastTime = true;
  bool mIsTurbo = false;
  int m_skillIndex = 0;

 private:
  void SendPayload(Bytes payload) const;
  bool IsSpoiled(const std::vector<MonsterController*>& targets) const;
  void Explode(MonsterController& target);

  int m_ControllerID = 0;
  int mHashedOwnerMonsterUID = 0;
  SkillStates mCurrentState = SkillStates::READY;
  int mShotsInFlight = 0;
  BonusFloatStat m_modifiableCastTime;
  BonusIntStat m_modifiableMpCost;
};
