#pragma once
#include <array>

#include "engine/net/NetObject.h"
#include "game/battle/StatBonus.h"
#include "game/battle/monster/DamageEventData.h"
#include "game/battle/monster/MonsterBody.h"
#include "game/battle/monster/MonsterBuffs.h"
#include "game/battle/monster/MonsterState.h"
#include "game/battle/monster/SkillRecord.h"
#include "game/battle/skills/SkillControllerBase.h"
#include "game/battle/styles/StyleController.h"
#include "game/records/battle/MonsterDataInBattle.h"

class Battle;
class Player;

/// What fights for one player: one monster of the team after the other. The server decides all that happens to it; a client's
/// copy follows, and predicts the begin of its own player's casts, where the monster stands, and its energy. What an operation
/// does on either side stands together; those below "The server's side" are called there only.
class MonsterController : public NetObject, public ICollideable {
 public:
  static constexpr int order = -10;  // after its battle
  static constexpr float totalRetreatTime = 0.5f;
  static constexpr float totalDeathTime = 2;
  static constexpr float statsInterval = 1;  // seconds after which clients hear of the energy at the latest
  static float totalChangeTime();
  /// Also for the first monster of a battle.
  static float totalSpawnTime(bool afterKnockOut);

  // --- Whose it is ---

  Player* OwnerPlayer() const { return mOwnerPlayer.Get(); }
  /// None before it is initialized.
  Battle* CurrentBattle() const { return mBattle.Get(); }
  int PlayerNumber() const { return mPlayerNumber; }
  int TeamNumber() const { return mTeamNumber; }
  bool IsInLocalTeam() const;

  // --- What it is and has ---

  bool HasData() const { return mMonsterData != nullptr; }
  MonsterDataInBattle& Data() const { return *mMonsterData; }
  const MonsterDef& GetMonsterDef() const;
  MonsterMovementParams GetMonsterMovementParams() const;
  int CurHP() const { return mMonsterData->curHP; }
  int MaxHP() const { return maxHP; }
  float CurMP() const { return mMonsterData->curMP; }
  int MaxMP() const { return mMonsterData->maxMP; }
  float HPShare() const { return maxHP > 0 ? float(CurHP()) / float(maxHP) : 0; }
  /// Its levels with all bonuses.
  const AttributeLevels& Attributes() const { return mModifiableAttributes.levels(); }
  int AttributeLevel(Attribute attribute) const;
  // Bonuses end with their tokens, or when another monster comes.
  BonusAttributes mModifiableAttributes;
  BonusFloatStat ModifiableEnergyRecoverRate;
  BonusFloatStat LifeStealPct;
  /// 0 without a style.
  float StyleProgress() const { return mStyleController ? mStyleController->GetProgress() : 0; }
  void BeginStyle();
  void EndStyle() { mStyleController.Reset(); }

  // --- Skills ---

  /// The four slots, then the auxiliary ones.
  const std::vector<Owned<SkillControllerBase>>& Skills() const { return mSkills; }
  SkillControllerBase* GetSkill(int index) const;
  SkillControllerBase* CurrentSkill() const { return GetSkill(m_currentSkillIndex); }
  int CurrentSkillIndex() const { return m_currentSkillIndex; }
  SkillControllerBase* GetSkillById(int id) const;
  SkillControllerBase* GetSkillByControllerId(int id) const;
  /// Releases the one that stood there.
  void SetSkill(int skillIndex, Owned<SkillControllerBase> skill);
  bool CanUseSkill(int skillIndex) const;
  std::vector<MonsterController*> GetCurrentTargets();
  MonsterController* Target() const { return mMonsterTarget.Get(); }
  const std::optional<SkillRecord>& LastSkillCasted() const { return m_lastSkillCasted; }
  const std::optional<SkillRecord>& LastSkillExecuted() const { return m_lastSkillExecuted; }

  // --- What it bears, and where it is ---

  MonsterBuffs& Buffs() { return mBuffs; }
  const MonsterBuffs& Buffs() const { return mBuffs; }
  MonsterBody& Body() { return m_body; }
  const MonsterBody& Body() const { return m_body; }
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;
  bool AcceptsProjectileCollision(Projectile& projectile);
  bool ShouldReturnToOriginOnIdle() const;
  Vec3 Forward() const { return {0, 0, mTeamNumber == 0 ? 1.0f : -1.0f}; }
  /// What others run to and aim at.
  BattleEntity& GetTrackeableEntity() const;

  // --- State ---

  MonsterState* CurrentState() const { return mCurrentState; }
  StateTags CurrentStateTag() const { return mCurrentState ? mCurrentState->Tag() : StateTags::INIT; }
  StateTags PreviousStateTag() const { return mPreviousState ? mPreviousState->Tag() : StateTags::INIT; }
  bool IsOnField() const;  // neither coming, nor going, nor knocked out
  /// With the next step. Nothing but the server's word replaces a knock-out.
  void GoToState(StateTags state);
  float TimeInCurrentState() const { return mCurrentState ? mCurrentState->TimeInState : 0; }
  float CastTimer() const { return TimerOf(StateTags::CAST); }      // what is left of the cast
  float ChangeTimer() const { return TimerOf(StateTags::CHANGE); }  // likewise
  float totalCastTime = 0;                                          // of the cast under way
  void SetCastTimer(float seconds);
  void RecordSkillCasted(const SkillControllerBase& skill) { m_lastSkillCasted.emplace(skill); }
  float TimeScale() const { return mTimeScale; }
  void SetTimeScale(float scale) { mTimeScale = scale; }

  // --- Events, on both sides unless they say otherwise ---

  Signal<StateTags, MonsterController&> OnStateChangedEvent;
  Signal<StateTags, MonsterController&> OnServerStateChangedReceivedEvent;  // on clients, before it
  Signal<> OnCastTimerForcedEvent;
  Signal<> monsterReloadedEvent;               // another monster, or another skill in a slot
  Signal<int> monsterSkillStatsModifiedEvent;  // time or cost of the skill in that slot
  Signal<const DamageEventData&> EventDamageReceived;
  Signal<BuffControllerBase&> BuffAddedEvent;
  Signal<BuffControllerBase&> BuffRestartedEvent;
  Signal<BuffControllerBase&> BuffStepEvent;
  Signal<BuffControllerBase&> BuffEndedEvent;
  Signal<BuffControllerBase&> BuffLevelCustomUpdatedEvent;
  Signal<MonsterController*, int, bool> SkillEffectReceivedEvent;  // attacker, skill, whether it worked
  Signal<MonsterController*, int, bool> BuffEffectReceivedEvent;
  Signal<int, bool, const std::vector<MonsterController*>&> SkillExecutedEvent;  // skill, success, targets
  Signal<MonsterController&> MonsterDiedEvent;
  Signal<MonsterController&> MonsterDeathEndedEvent;
  Signal<int, int> OnIconFakedEvent;         // slot, icon
  Signal<int, int> OnIconFakedToSkillEvent;  // slot, skill
  Signal<> OnJumpStartedEvent;
  Signal<> OnJumpEndedEvent;
  Signal<> ContactedWithProjectileEvent;

  // --- The local player's prediction ---

  void ClientUseSkill(int skillIndex, float castTimer);
  /// While a client's monster leaves a cast that the server knows nothing of.
  bool IsUndoingCast() const { return mIsUndoingCast; }

  // --- Stats: both sides reckon alike, the server's values win ---

  void UpdateMP(float seconds);
  void AddMP(float amount);
  void RemoveMP(float amount) { AddMP(-amount); }
  void OnMonsterStatsChanged(int newHpValue, float newMpValue);

  // --- The server's side: MonsterCalls.cpp, MonsterEffects.cpp ---

  /// Places it and makes its entities.
  void StartOnServer(Battle& battle, Player& owner, int playerNumber, int teamNumber);
  void Introduce(NetConnection& client);
  void IntroduceState(NetConnection& client);
  /// The next monster of the team, told to all.
  void ServerSetMonsterData(std::shared_ptr<MonsterDataInBattle> data);
  /// Begins or, for a double tap, ends the cast. False: refused.
  bool ServerUseSkill(int skillIndex, int targetIndex, float castTimer);
  /// Tells its player's client what really is, after a refusal.
  void TellWhatIs(NetConnection& client);
  /// One step of time.
  void Step(float seconds);
  /// What clients don't reckon themselves, as rarely as will do.
  void TellChanges(float seconds);
  void ForceReplicateMP() { ToAll(&MonsterController::RpcOnForceReplicateMP, CurMP()); }

  /// The HP that it lost. A blow without damage is told unless a buff objects.
  int Hurt(const IBattleEffector& source, int damage, uint32_t flags = 0);
  int Hurt(const IBattleEffector& source, DamageEventData event);
  /// The HP that it gained.
  int Heal(const IBattleEffector& source, float heal);
  /// Told to all, unlike AddMP.
  void GainEnergy(const IBattleEffector& source, float amount);
  void SetHP(int amount);
  /// Breaks off what it does; false when a buff protects it.
  bool Interrupt(const IBattleEffector& source);
  void TellDodged(const IBattleEffector& source);
  void TellSkillEffect(const SkillDef& skill, MonsterController& attacker, bool affected);
  void TellSkillExecuted(const SkillControllerBase& skill, bool success, const std::vector<MonsterController*>& targets);
  void TellTurboUsed();
  void SetTarget(MonsterController* target) { mMonsterTarget = target; }

  // --- An event of its buffs reaches its skills, then all others ---

  void HearBuffAdded(BuffControllerBase& buff);
  void HearBuffEnded(BuffControllerBase& buff);

  MonsterController();

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override;

 private:
  friend MonsterBuffs;  // tells clients of each buff

  // --- Calls to clients; bytes hold records ---

  void RpcClientInitialize(uint32_t ownerPlayer, uint32_t battle, Vec3 position, Bytes state);
  void RpcSetMonsterData(Bytes data);
  void RpcOnStateChanged(StateTags newState, Bytes payload);
  void RpcCurrentSkillChanged(int skillIndex) { m_currentSkillIndex = skillIndex; }
  void TargetSkillStateChanged(int skillIndex, SkillStates state);
  void RpcOnForceReplicateMP(float mp);
  void RpcBuffDebuffAdded(Bytes buff);
  void TargetSetBuffs(Bytes buffs);
  void RpcBuffDebuffRestarted(int buffId, int effectorId);
  void RpcBuffDebuffStep(int buffId, int effectorId);
  void RpcBuffDebuffEnded(int buffId, int effectorId);
  void RpcOnSkillEffectReceived(uint32_t attacker, int skillId, bool affected);
  void RpcOnBuffEffectReceived(uint32_t attacker, int buffId, bool affected);
  void RpcOnSkillExecuted(int skillId, bool success, Bytes targets);
  void RpcDamageReceivedEvent(std::optional<DamageEventData> event);
  void RpcTurboUsedEvent();
  void RpcOnMonsterDied() { MonsterDiedEvent(*this); }

  // MonsterController.cpp
  void SetMonsterData(std::shared_ptr<MonsterDataInBattle> data);
  void MakeSkills();
  void AddSkill(int slot, const std::string& className, bool isAux);
  void ReleaseSkills();
  float TimerOf(StateTags state) const { return CurrentStateTag() == state ? mCurrentState->Timer : 0; }

  // MonsterSteps.cpp: what both sides do with time
  void UpdateState(float seconds);
  void EnterPendingState();
  void CountTime(float seconds);
  void FollowServer();
  void UndoCast();

  // MonsterCalls.cpp
  /// What a client that comes in the middle of a state needs beside its name.
  struct UnderWay {
    float timeInState = 0, timer = 0, totalCastTime = 0;
    Vec3 position{0};
    SkillRecord lastSkillCasted;  // without an id: none yet
    DESCRIBE(UnderWay, Nothing, FIELDS(timeInState, timer, totalCastTime, position, lastSkillCasted))
  };
  UnderWay WhatIsUnderWay() const;
  void GoOn(const UnderWay& now);
  void WriteState(ByteWriter& writer) const;
  void ReadState(ByteReader& reader);
  void Hear(const DamageEventData& event);
  void HearSkillExecuted(int skillId, bool success, const std::vector<MonsterController*>& targets);

  // The server's
  void TellDamage(const DamageEventData& event);
  void ReadyTurbos();
  bool IsProtectedFromInterrupt() const;

  Synced<int> mPlayerNumber;
  Synced<int> mTeamNumber;
  Synced<int> maxHP;
  Synced<int> currentTargetIndex;  // a player's number
  Synced<float> mTimeScale{1};

  Ref<Player> mOwnerPlayer;
  Ref<Battle> mBattle;
  std::shared_ptr<MonsterDataInBattle> mMonsterData;  // on the server the team's own record
  std::vector<Owned<SkillControllerBase>> mSkills;
  MonsterBuffs mBuffs{*this};
  MonsterBody m_body{*this};
  std::vector<Owned<SkillControllerBase>> mOldSkills;  // replaced; until the step's end, or until all that they did has struck
  Owned<StyleController> mStyleController;
  int m_currentSkillIndex = -1;
  std::optional<SkillRecord> m_lastSkillCasted, m_lastSkillExecuted;

  std::array<std::unique_ptr<MonsterState>, 9> mStatePool;
  MonsterState* mCurrentState = nullptr;
  MonsterState* mPreviousState = nullptr;
  MonsterState* mNextState = nullptr;

  Ref<MonsterController> mMonsterTarget;

  // A client's.
  bool mCastUnconfirmed = false, mIsUndoingCast = false;
  std::optional<SkillRecord> mCastBefore;  // the last one that the server knows of
  float mServerMP = 0;
  // The server's: what clients know.
  int mToldHP = 0;
  float mSecondsSinceStats = 0;
  float mSecondsSinceEntity = 0;
  Vec3 mToldPosition{0};
  EntityShape mToldShape;

  COMPONENT(MonsterController, NetObject,
            SYNCED(mPlayerNumber, mTeamNumber, maxHP, currentTargetIndex, mTimeScale)
                CALLS_TO_ALL(RpcClientInitialize, RpcSetMonsterData, RpcOnStateChanged, RpcCurrentSkillChanged,
                             RpcOnForceReplicateMP, RpcBuffDebuffAdded, RpcBuffDebuffRestarted, RpcBuffDebuffStep,
                             RpcBuffDebuffEnded, RpcOnSkillEffectReceived, RpcOnBuffEffectReceived, RpcOnSkillExecuted,
                             RpcDamageReceivedEvent, RpcTurboUsedEvent, RpcOnMonsterDied)
                    CALLS_TO_ONE(TargetSkillStateChanged, TargetSetBuffs))
};
