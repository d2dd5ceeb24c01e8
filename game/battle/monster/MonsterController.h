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

/// The active monster of one player. When another monster of the team comes, the same object gets its data. The server decides
/// what happens to it, and a client's copy follows. For its own player, a client also predicts when a cast begins, where the
/// monster is, and its energy. What stands below "The server's side" is called only there.
class MonsterController : public NetObject, public ICollideable {
 public:
  static constexpr int order = -10;  // it is updated after its battle
  static constexpr float totalRetreatTime = 0.5f;
  static constexpr float totalDeathTime = 2;
  static constexpr float statsInterval = 1;  // clients hear of the energy at least once in so many seconds
  static float totalChangeTime();
  /// How many seconds it takes to come onto the field. The first monster of a battle takes as long as one that comes after a
  /// knock-out.
  static float totalSpawnTime(bool afterKnockOut);

  // --- Whose it is ---

  Player* OwnerPlayer() const { return m_ownerPlayer.Get(); }
  /// Null until it has been initialized.
  Battle* CurrentBattle() const { return m_battle.Get(); }
  int PlayerNumber() const { return mPlayerNumber; }
  int TeamNumber() const { return mTeamNumber; }
  bool IsInLocalTeam() const;

  // --- What it is and has ---

  bool HasData() const { return m_monsterData != nullptr; }
  MonsterDataInBattle& Data() const { return *m_monsterData; }
  const MonsterDef& GetMonsterDef() const;
  MonsterMovementParams GetMonsterMovementParams() const;
  int CurHP() const { return m_monsterData->curHP; }
  int MaxHP() const { return maxHP; }
  float CurMP() const { return m_monsterData->curMP; }
  int MaxMP() const { return m_monsterData->maxMP; }
  float HPShare() const { return maxHP > 0 ? float(CurHP()) / float(maxHP) : 0; }
  /// Its levels in all attributes, with all bonuses.
  const AttributeLevels& Attributes() const { return mModifiableAttributes.levels(); }
  int AttributeLevel(Attribute attribute) const;
  // A bonus ends with its token, or when another monster comes.
  BonusAttributes mModifiableAttributes;
  BonusFloatStat ModifiableEnergyRecoverRate;
  BonusFloatStat LifeStealPct;
  /// How far the turbo skill is ready, from 0 to 1. 0 if the monster has no style.
  float StyleProgress() const { return m_styleController ? m_styleController->GetProgress() : 0; }
  void BeginStyle();
  void EndStyle() { m_styleController.Reset(); }

  // --- Skills ---

  /// The skills of the four slots, and behind them the auxiliary ones.
  const std::vector<Owned<SkillControllerBase>>& Skills() const { return m_skills; }
  SkillControllerBase* GetSkill(int index) const;
  SkillControllerBase* CurrentSkill() const { return GetSkill(m_currentSkillIndex); }
  int CurrentSkillIndex() const { return m_currentSkillIndex; }
  SkillControllerBase* GetSkillById(int id) const;
  SkillControllerBase* GetSkillByControllerId(int id) const;
  /// Puts a skill into a slot. The old one ends.
  void SetSkill(int skillIndex, Owned<SkillControllerBase> skill);
  bool CanUseSkill(int skillIndex) const;
  std::vector<MonsterController*> GetCurrentTargets();
  MonsterController* Target() const { return m_monsterTarget.Get(); }
  const std::optional<SkillRecord>& LastSkillCasted() const { return m_lastSkillCasted; }
  const std::optional<SkillRecord>& LastSkillExecuted() const { return m_lastSkillExecuted; }

  // --- What it bears, and where it is ---

  MonsterBuffs& Buffs() { return m_buffs; }
  const MonsterBuffs& Buffs() const { return m_buffs; }
  MonsterBody& Body() { return m_body; }
  const MonsterBody& Body() const { return m_body; }
  bool CanCollideWith(const BattleEntity& entity, const IScaledDef* effect) override;
  bool AcceptsProjectileCollision(Projectile& projectile);
  bool ShouldReturnToOriginOnIdle() const;
  Vec3 Forward() const { return {0, 0, mTeamNumber == 0 ? 1.0f : -1.0f}; }
  /// The entity to which others run, and at which they aim.
  BattleEntity& GetTrackeableEntity() const;

  // --- State ---

  MonsterState* CurrentState() const { return m_currentState; }
  StateTags CurrentStateTag() const { return m_currentState ? m_currentState->Tag() : StateTags::INIT; }
  StateTags PreviousStateTag() const { return m_previousState ? m_previousState->Tag() : StateTags::INIT; }
  bool IsOnField() const;  // false while it comes or retreats, and after a knock-out
  /// Enters a state in the next step. If that will be DEAD, only the server's word can still change it.
  void GoToState(StateTags state);
  float TimeInCurrentState() const { return m_currentState ? m_currentState->TimeInState : 0; }
  float CastTimer() const { return TimerOf(StateTags::CAST); }      // seconds that are left of the cast
  float ChangeTimer() const { return TimerOf(StateTags::CHANGE); }  // seconds until the monster retreats
  float totalCastTime = 0;                                          // seconds that the present cast takes in all
  void SetCastTimer(float seconds);
  void RecordSkillCasted(const SkillControllerBase& skill) { m_lastSkillCasted.emplace(skill); }
  float TimeScale() const { return mTimeScale; }
  void SetTimeScale(float scale) { mTimeScale = scale; }

  // --- Events, on the server and on clients ---

  Signal<StateTags, MonsterController&> OnStateChangedEvent;
  Signal<StateTags, MonsterController&> OnServerStateChangedReceivedEvent;  // on clients, before the server's new state begins
  Signal<> OnCastTimerForcedEvent;
  Signal<> monsterReloadedEvent;               // another monster has come, or a slot has got another skill
  Signal<int> monsterSkillStatsModifiedEvent;  // the time or the cost of the skill in this slot has changed
  Signal<const DamageEventData&> EventDamageReceived;
  Signal<BuffControllerBase&> BuffAddedEvent;
  Signal<BuffControllerBase&> BuffRestartedEvent;
  Signal<BuffControllerBase&> BuffStepEvent;
  Signal<BuffControllerBase&> BuffEndedEvent;
  Signal<BuffControllerBase&> BuffLevelCustomUpdatedEvent;
  Signal<MonsterController*, int, bool> SkillEffectReceivedEvent;  // the attacker, the skill's id, and whether it worked
  Signal<MonsterController*, int, bool> BuffEffectReceivedEvent;
  Signal<int, bool, const std::vector<MonsterController*>&> SkillExecutedEvent;  // the skill's id, whether it worked, the targets
  Signal<MonsterController&> MonsterDiedEvent;
  Signal<MonsterController&> MonsterDeathEndedEvent;
  Signal<int, int> OnIconFakedEvent;         // the slot, and the icon that it shows
  Signal<int, int> OnIconFakedToSkillEvent;  // the slot, and the skill whose icon it shows
  Signal<> OnJumpStartedEvent;
  Signal<> OnJumpEndedEvent;
  Signal<> ContactedWithProjectileEvent;

  // --- The local player's prediction ---

  void ClientUseSkill(int skillIndex, float castTimer);
  /// True while a client takes back a cast of which the server knows nothing.
  bool IsUndoingCast() const { return m_isUndoingCast; }

  // --- Health and energy: both sides calculate them, and the server corrects the clients ---

  void UpdateMP(float seconds);
  void AddMP(float amount);
  void RemoveMP(float amount) { AddMP(-amount); }
  void OnMonsterStatsChanged(int newHpValue, float newMpValue);

  // --- The server's side: MonsterCalls.cpp, MonsterEffects.cpp ---

  /// Puts the monster in its place, and makes its entities.
  void StartOnServer(Battle& battle, Player& owner, int playerNumber, int teamNumber);
  void Introduce(NetConnection& client);
  void IntroduceState(NetConnection& client);
  /// Replaces the monster by another one of the team, and tells clients.
  void ServerSetMonsterData(std::shared_ptr<MonsterDataInBattle> data);
  /// Begins a cast, or ends it if the skill wants a second tap. False if it is refused.
  bool ServerUseSkill(int skillIndex, int targetIndex, float castTimer);
  /// After a refusal: tells the player's client the monster's real state.
  void TellWhatIs(NetConnection& client);
  /// Lets one step of time pass.
  void Step(float seconds);
  /// Tells clients the values that they can't calculate themselves, but not in every step.
  void TellChanges(float seconds);
  void ForceReplicateMP() { ToAll(&MonsterController::RpcOnForceReplicateMP, CurMP()); }

  /// Hurts the monster, and returns the hit points that it lost. Clients also hear of a hit without damage, unless a buff
  /// refuses.
  int Hurt(const IBattleEffector& source, int damage, uint32_t flags = 0);
  int Hurt(const IBattleEffector& source, DamageEventData event);
  /// Heals the monster, and returns the hit points that it gained.
  int Heal(const IBattleEffector& source, float heal);
  /// Gives it energy, and tells clients. AddMP() tells them nothing.
  void GainEnergy(const IBattleEffector& source, float amount);
  void SetHP(int amount);
  /// Interrupts what the monster does. False if a buff protects it.
  bool Interrupt(const IBattleEffector& source);
  void TellDodged(const IBattleEffector& source);
  void TellSkillEffect(const SkillDef& skill, MonsterController& attacker, bool affected);
  void TellSkillExecuted(const SkillControllerBase& skill, bool success, const std::vector<MonsterController*>& targets);
  void TellTurboUsed();
  void SetTarget(MonsterController* target) { m_monsterTarget = target; }

  // --- Events of its buffs: its skills hear them first, then everybody else ---

  void HearBuffAdded(BuffControllerBase& buff);
  void HearBuffEnded(BuffControllerBase& buff);

  MonsterController();

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override;

 private:
  friend MonsterBuffs;  // it calls the functions below for clients

  // --- Calls from the server to clients; `Bytes` hold records ---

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

  // These are in MonsterController.cpp.
  void SetMonsterData(std::shared_ptr<MonsterDataInBattle> data);
  void MakeSkills();
  void AddSkill(int slot, const std::string& className, bool isAux);
  void ReleaseSkills();
  float TimerOf(StateTags state) const { return CurrentStateTag() == state ? m_currentState->Timer : 0; }

  // These are in MonsterSteps.cpp: what both sides do in each step.
  void UpdateState(float seconds);
  void EnterPendingState();
  void CountTime(float seconds);
  void FollowServer();
  void UndoCast();

  // These are in MonsterCalls.cpp.
  /// If a client comes while the monster is in a state, it needs these values, too.
  struct UnderWay {
    float timeInState = 0, timer = 0, totalCastTime = 0;
    Vec3 position{0};
    SkillRecord lastSkillCasted;  // its id is −1 if there was none yet
    DESCRIBE(UnderWay, Nothing, FIELDS(timeInState, timer, totalCastTime, position, lastSkillCasted))
  };
  UnderWay WhatIsUnderWay() const;
  void GoOn(const UnderWay& now);
  void WriteState(ByteWriter& writer) const;
  void ReadState(ByteReader& reader);
  void Hear(const DamageEventData& event);
  void HearSkillExecuted(int skillId, bool success, const std::vector<MonsterController*>& targets);

  // These are called only on the server.
  void TellDamage(const DamageEventData& event);
  void ReadyTurbos();
  bool IsProtectedFromInterrupt() const;

  Synced<int> mPlayerNumber;
  Synced<int> mTeamNumber;
  Synced<int> maxHP;
  Synced<int> currentTargetIndex;  // the number of a player
  Synced<float> mTimeScale{1};

  Ref<Player> m_ownerPlayer;
  Ref<Battle> m_battle;
  std::shared_ptr<MonsterDataInBattle> m_monsterData;  // on the server it is the same record that the team has
  std::vector<Owned<SkillControllerBase>> m_skills;
  MonsterBuffs m_buffs{*this};
  MonsterBody m_body{*this};
  std::vector<Owned<SkillControllerBase>> m_oldSkills;  // replaced ones; they stay until their last shots and traps are gone
  Owned<StyleController> m_styleController;
  int m_currentSkillIndex = -1;
  std::optional<SkillRecord> m_lastSkillCasted, m_lastSkillExecuted;

  std::array<std::unique_ptr<MonsterState>, 9> m_statePool;
  MonsterState* m_currentState = nullptr;
  MonsterState* m_previousState = nullptr;
  MonsterState* m_nextState = nullptr;

  Ref<MonsterController> m_monsterTarget;

  // Only clients use these.
  bool m_castUnconfirmed = false, m_isUndoingCast = false;
  std::optional<SkillRecord> m_castBefore;  // the last cast before the predicted one
  float m_serverMP = 0;
  // Only the server uses these: what it has told clients, and when.
  int m_toldHP = 0;
  float m_secondsSinceStats = 0;
  float m_secondsSinceEntity = 0;
  Vec3 m_toldPosition{0};
  EntityShape m_toldShape;

  COMPONENT(MonsterController, NetObject,
            SYNCED(mPlayerNumber, mTeamNumber, maxHP, currentTargetIndex, mTimeScale)
                CALLS_TO_ALL(RpcClientInitialize, RpcSetMonsterData, RpcOnStateChanged, RpcCurrentSkillChanged,
                             RpcOnForceReplicateMP, RpcBuffDebuffAdded, RpcBuffDebuffRestarted, RpcBuffDebuffStep,
                             RpcBuffDebuffEnded, RpcOnSkillEffectReceived, RpcOnBuffEffectReceived, RpcOnSkillExecuted,
                             RpcDamageReceivedEvent, RpcTurboUsedEvent, RpcOnMonsterDied)
                    CALLS_TO_ONE(TargetSkillStateChanged, TargetSetBuffs))
};
