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

/// A message from the server's copy of a skill to its copies on the clients. Only the skill's class knows what the payload means.
struct SkillMessageBase {
  uint32_t OwnerMonsterControllerNetId = 0;
  int SkillControllerId = 0;
  Bytes Payload;
  DESCRIBE(SkillMessageBase, Nothing, FIELDS(OwnerMonsterControllerNetId, SkillControllerId, Payload))
};

/// One skill of a monster in battle. Its monster owns it, on the server and on every client. This class does what the definition
/// says. Others derive from it, and SkillFactory makes them. Functions marked with "Server" are called only there.
class SkillControllerBase : public Owner, public IBattleEffector {
 public:
  using States = SkillStates;
  static constexpr int AUX_CONTROLLER = 100;  // an auxiliary skill's ControllerID is its slot plus this

  // --- Life ---

  /// May be called again with another definition. Null makes it an empty slot.
  virtual void Initialize(MonsterController& monster, int skillIndex, std::shared_ptr<const SkillDef> skillDef, bool isAux);
  /// Called once, before it ends or is replaced. Whoever overrides this must call it, too.
  virtual void OnDestroy() {}
  Signal<> OnInitializedEvent;
  /// Writes and reads what the class adds to the monster's state, for clients that come late.
  virtual void Serialize(ByteWriter&) const {}
  virtual void Deserialize(ByteReader&) {}
  /// Client: gets what the server's copy has sent with SendMessage().
  virtual void ReceiveMessage(ByteReader&) {}

  // --- What it is ---

  MonsterController& monster() const { return *mMonster; }
  const std::shared_ptr<const SkillDef>& SkillDefinition() const { return mSkillDef; }
  int SkillIndex() const { return m_skillIndex; }
  int ControllerID() const { return m_ControllerID; }
  /// −1 if the slot is empty.
  virtual int SkillID() const { return mSkillDef ? mSkillDef->id : -1; }
  /// Whether it really uses the skill in this other slot, which mustn't change until it is over.
  virtual bool StandsFor(int /*slot*/) const { return false; }
  virtual bool IsTurbo() const { return m_isTurbo; }
  void ForceSetIsTurbo(bool isTurbo) { m_isTurbo = isTurbo; }
  MonsterController* OwnerMonster() const override { return mMonster.Get(); }
  const IScaledDef* BattleEffectorData() const override { return mSkillDef.get(); }
  uint32_t OwnerNetId() const override;
  int EffectorId() const override { return m_ControllerID; }
  const FX_CustomData* CustomFxData() const override { return nullptr; }
  int HashedOwnerMonsterUID() const override { return m_hashedOwnerMonsterUID; }

  // --- State ---

  bool Enabled = true;  // false while nothing may use it
  SkillStates CurrentState() const { return m_currentState; }
  Signal<int, SkillStates> StateChangedEvent;  // not raised for states that come from the server
  void ClientSetState(SkillStates state) { m_currentState = state; }
  virtual void GoTo_READY() { GoTo(SkillStates::READY); }
  void GoTo_INACTIVE() { GoTo(SkillStates::INACTIVE); }
  void GoTo_CASTING() { GoTo(SkillStates::CASTING); }
  void GoTo_ATTACK() { GoTo(SkillStates::ATTACK); }
  bool IsReady() const { return Enabled && m_currentState == SkillStates::READY; }
  // Called when its monster has entered a state, used a skill, or got or lost a buff, on both sides.
  virtual void OnMonsterStateChanged(StateTags) {}
  virtual void OnSkillExecuted(int /*skillId*/, bool /*success*/) {}
  virtual void OnBuffAdded(const BuffControllerBase&) {}
  virtual void OnBuffEnded(const BuffControllerBase&) {}
  /// Called in each frame on clients, and in each step on the server.
  virtual void Update(float /*seconds*/) {}

  // --- Time and cost ---

  virtual float ModifiableCastTime() const;
  /// Seconds for which its monster is busy after the cast and the run: it strikes, and may rest.
  virtual float AttackTime() const;
  virtual int ModifiableMpCost() const { return m_modifiableMpCost.GetTotalValue(); }
  /// Set other values than those of the definition.
  void SetModifiableCastTime(float seconds) { m_modifiableCastTime.SetBaseValue(seconds); }
  void SetModifiableMpCost(int cost) { m_modifiableMpCost.SetBaseValue(cost); }
  // A bonus ends with its token.
  StatBonus AddRelativeCastTimeBonus(float share);
  StatBonus AddAbsoluteCastTimeBonus(float seconds);
  StatBonus AddAbsoluteMpCostBonus(int cost);

  // --- Use ---

  virtual SkillAvailability CanBeUsed() const;
  /// Client: called when its own player uses the skill, before the server knows.
  virtual void ClientUse(float /*castTimer*/) {}
  /// Server: the player's command. False if it is refused.
  virtual bool Use(float castTimer);
  /// Server: if true, the cast ends at once.
  bool ForceImmediateCast = false;
  /// Server: whether the turbo can't be used again after this cast.
  virtual bool UsesUpTurbo() const { return IsTurbo() && !mSkillDef->infiniteTurbo; }
  /// Whether the monster's style allows the turbo.
  virtual bool TurboIsReady() const;
  /// Server: the skill strikes now. This happens while the monster is in ATTACK. Tells clients that the skill was executed.
  void OnAttackMoment(const std::vector<MonsterController*>& targets);
  /// Server: what the skill does when it strikes. By its movement type it strikes its targets or shoots. Then its own monster
  /// gets the skill's buff, unless that is a debuff. False if it had no effect.
  virtual bool Execute(const std::vector<MonsterController*>& targets);
  /// Server: the skill hits a target, unless something protects that. For shots, `damageAfterCaster` is the damage that was
  /// calculated when they were fired. False if it had no effect.
  bool StrikeTarget(MonsterController& target, std::optional<int> damageAfterCaster = {});
  /// Server: false if something protects the target.
  virtual bool CanAffect(const MonsterController& target) const;
  /// Server: whether a strike does damage.
  virtual bool DealsDamage() const { return mSkillDef->DoesDamage(); }
  /// Server: what it does to a target besides damage and healing. By default the target gets the skill's buff, if that is a
  /// debuff.
  virtual void OnTargetStruck(MonsterController& target);
  /// Server: fires its shots. By default it is one.
  virtual void ShootAt(MonsterController& target) { Shoot(target); }
  /// Server: fires a shot at the target, turned to the side by so many degrees.
  Projectile& Shoot(MonsterController& target, float turn = 0, Vec3 offset = Vec3(0));
  /// Server: one of its shots has ended without touching the target.
  virtual void OnShotMissed(Projectile& shot);
  bool HasShotsInFlight() const { return m_shotsInFlight > 0; }
  /// Server: gives a monster the skill's buff, if it has one.
  virtual void ProcessBuff(MonsterController& bearer);
  /// Server: its own monster has taken damage.
  virtual void OnDamageTaken(const DamageEventData&) {}
  /// Server: whether it was used and waits for something to happen. Until then, using it again does nothing.
  virtual bool LiesInWait() const { return false; }
  /// Server: whether a strike interrupts what the target does.
  bool DetermineInterruption(MonsterController& target) const;

  // --- Damage and heal ---

  int CalculateDamageAfterModifiers(MonsterController& target);
  /// The definition's damage, changed by this skill and by the buffs of its monster.
  int CalculateDamageAfterCasterModifiers();
  int CalculateDamageAfterCasterModifiers(MonsterController& caster, float damage);
  int CalculateDamageAfterTargetModifiers(MonsterController& target, int damage);
  int CalculateHeal() const;
  virtual int ModifyDamageRegardingCaster(int damage) { return damage; }
  virtual int ModifyDamageRegardingTarget(MonsterController& /*target*/, int damage) { return damage; }
  virtual uint32_t CalculateDamageFlags() const { return DamageFlags::None; }
  /// The levels with which its numbers grow: its own monster's, unless a copied skill has set others.
  const AttributeLevels& ScalingLevels() const;
  AttributeLevels mockupAttributeLevels;
  std::optional<MonsterMovementParams> mockupMonsterMovementParams;  // used instead of the race's movement, if it is set

  // --- Movement during the monster's MOVE ---

  /// Whether the monster must run to its target before it strikes.
  bool Runs() const;
  virtual MovementType GetMovementType() const { return mSkillDef ? mSkillDef->movementType : MovementType::Insta; }
  virtual MovementParams GetMovementParams() const { return mSkillDef ? mSkillDef->movementParams : MovementParams(); }
  /// If true, MoveOnUpdate() must move the monster.
  virtual bool OverridesMonsterMovement() const { return false; }
  virtual void MoveOnEnter() {}
  virtual void MoveOnUpdate(float /*seconds*/) {}
  virtual void MoveOnExit() {}
  /// Server: for a skill that moves its monster: whether this is where it can strike.
  virtual bool HasArrived() const { return false; }
  /// Server: seconds after which a run has missed.
  virtual float MoveTimeLimit() const { return 3; }
  /// If false, others aim at the place where the monster stands when it is idle.
  virtual bool MovementIsTrackeable() const { return true; }
  /// An entity to which the monster runs instead of its target. Null for most skills.
  virtual BattleEntity* GetCustomTarget(MonsterController* /*target*/) { return nullptr; }

  // --- What is shown of it ---

  SkillDisplay display;  // names and icons, if they are others than the definition's
  virtual bool GetSkillCastIsTurbo() const { return IsTurbo(); }
  virtual std::string GetDisplayableName() const { return display.Name(mSkillDef.get()); }
  virtual std::string GetFxName() const { return mSkillDef ? mSkillDef->fxName : ""; }
  virtual int GetDisplayableIconIndex_Cast() const { return display.CastIcon(mSkillDef.get()); }
  virtual int GetDisplayableIconIndex_Button() const { return display.ButtonIcon(mSkillDef.get()); }
  virtual int GetDisplayableMpCost() const { return ModifiableMpCost(); }

  // --- Targets ---

  /// True if `targets` are the targets. False if the player must choose one of them.
  static bool GetPossibleTargets(MonsterController& monster, TargetType targetType, std::vector<MonsterController*>& targets);
  /// The index is the number of a player. Empty if there is no such target.
  static std::vector<MonsterController*> GetSelectedTargetsFromIndex(MonsterController& monster, int targetIndex,
                                                                     TargetType targetType);

 protected:
  void GoTo(SkillStates state);
  /// Whether this is the server's copy.
  bool Decides() const;
  /// Server: sends a record to this skill's copies on all clients.
  template <class Record> void SendMessage(const Record& record) const {
    ByteWriter writer;
    writer.Write(record);
    SendPayload(writer.Take());
  }
  Battle& battle() const;
  /// Null on a server, and on a client until the monster is shown.
  Ref<IFXController> Effects() const;

  Ref<MonsterController> mMonster;
  std::shared_ptr<const SkillDef> mSkillDef;
  bool clampCastTime = true;
  bool m_isTurbo = false;
  int m_skillIndex = 0;

 private:
  void SendPayload(Bytes payload) const;
  bool IsSpoiled(const std::vector<MonsterController*>& targets) const;
  void Explode(MonsterController& target);

  int m_ControllerID = 0;
  int m_hashedOwnerMonsterUID = 0;
  SkillStates m_currentState = SkillStates::READY;
  int m_shotsInFlight = 0;
  BonusFloatStat m_modifiableCastTime;
  BonusIntStat m_modifiableMpCost;
};
