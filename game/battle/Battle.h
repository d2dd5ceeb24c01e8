#pragma once
#include "engine/base/Random.h"
#include "engine/net/NetObject.h"
#include "engine/net/NetServer.h"
#include "game/battle/BattleRecords.h"
#include "game/battle/IBattleView.h"
#include "game/battle/entities/BattleEntitySystem.h"
#include "game/battle/projectiles/Projectile.h"
#include "game/records/tables/DefinitionTables.h"

class MonsterController;
class Player;

/// One battle. The server decides it in Tick(). A client's copy records what the server says, moves shots, and answers the
/// questions of skills, buffs and screens. Players and monsters find each other through it.
class Battle : public NetObject {
 public:
  using States = BattleStates;
  static constexpr int order = -20;  // it is updated before its monsters
  static constexpr float TIME_IN_COUNTDOWN = 3;
  static constexpr float WaitingPlayersTimeout = 10;

  // --- What is going on ---

  /// Empty until the server has told it.
  std::optional<States> CurrentState() const { return currentState; }
  bool IsFighting() const { return currentState == States::INBATTLE; }
  Signal<States> StateChangedEvent;
  double TimeInCurrentState() const { return m_timeInCurrentState; }
  int BattleDuration() const { return m_BattleDuration; }  // seconds that the fight may take
  /// Seconds until the last quarter of the fight, in which the clock is red, the music hurries and attacks hurt more. Below 0 in
  /// it.
  float SecondsUntilLate() const { return 0.75f * float(m_BattleDuration) - CurrentBattleTime(); }
  /// If this is set on the server, no clock ends the battle. So far no battle sets it.
  bool IsInfiniteBattle = false;
  /// Seconds since the fight began. 0 unless it is going on.
  float CurrentBattleTime() const { return IsFighting() ? m_CurrentBattleTime.Get() : 0; }
  /// Empty until it is known. Screens show this as a draw.
  std::optional<BattleResult> CurrentBattleResult() const { return m_BattleResult; }
  /// Seconds that the fight has taken. The value stays when the fight is over.
  float TimeFought() const { return m_CurrentBattleTime; }
  static bool IsWinner(int teamNumber, std::optional<BattleResult> result);
  std::optional<BattleRewardData> receivedReward;  // what the local player gets for the battle
  bool AllMonstersReady() const { return m_allMonstersReady; }

  // --- Who is in it ---

  const std::vector<Ref<Player>>& Players() const { return m_Players; }
  const std::vector<Ref<MonsterController>>& Monsters() const { return m_Monsters; }
  /// The active monsters of all other players, in their players' order.
  std::vector<MonsterController*> GetEnemies(const MonsterController& monster) const;
  /// The active monsters of its own side, itself included.
  std::vector<MonsterController*> GetAllies(const MonsterController& monster) const;
  MonsterController* GetFirstEnemy(const MonsterController& monster) const;
  MonsterController* GetFirstAlly(const MonsterController& monster) const;  // nothing calls it yet
  Player* GetOpponentPlayer(const Player& player) const;
  int GetNumberOfAliveMonstersInTeam(int teamNumber) const;
  /// Null if the id is unknown or belongs to something else.
  MonsterController* FindMonster(uint32_t netId) const;

  // --- What flies ---

  const std::vector<Owned<Projectile>>& Projectiles() const { return m_Projectiles; }
  Projectile* FindProjectile(int entityId) const;
  Projectile& AddProjectile(Owned<Projectile> projectile);
  void DestroyProjectile(int entityId);

  // --- Standing still: the tutorial's pauses ---

  void FreezeBattle();
  void FreezeBattleExcluding(const std::vector<MonsterController*>& excluded);
  void UnfreezeBattle();
  bool Isfrozen() const { return isFrozen; }

  // --- What everybody uses ---

  BattleEntitySystem entities;
  /// The definitions from the time when the battle began. They stay the same until its end.
  const DefinitionTables& tables() const { return *m_tables; }
  /// What shows the battle. Null on a server, and on a client until its scene is there.
  Ref<IBattleView> view;

  // --- The server's side ---

  /// Must be called before anything else happens in the battle. The same seed gives the same battle.
  void StartOnServer(int battleSeconds, uint64_t seed);
  void AddOnServer(Player& player, MonsterController& monster);
  /// The clients that watch the battle: Tell() sends to them.
  std::vector<Ref<NetConnection>> audience;
  /// Tells a client all about the battle. It must have been shown the players and monsters before. It may come at any time.
  void Introduce(NetConnection& client);
  void GoToState(States state);
  void SetResult(BattleResult result);
  /// Lets one step of time pass. All steps have the same length.
  void Tick(float seconds);
  /// Lets the monster's skill strike at the end of this step, when all monsters have moved. So two blows of the same moment both
  /// land.
  void StrikeWithTick(MonsterController& monster);
  Random random;
  int damageFactor = 1;  // of what monsters do to each other now
  template <class M> void Tell(const M& message) {
    for (Ref<NetConnection>& client : audience)
      if (client) client->Send(message);
  }

  // --- Calls to clients ---

  void RpcInitializeClient(int battleDuration, States state, double timeEnteredInState);
  void RpcOnStateChanged(States newState);
  void RpcSetBattleResult(BattleResult result) { m_BattleResult = result; }
  void TargetSetReceivedReward(std::optional<BattleRewardData> reward) { receivedReward = std::move(reward); }

 protected:
  void OnCreate() override;
  void OnClientStart() override;
  void OnUpdate(float seconds) override;

 private:
  void MoveShots(float seconds);
  // These are in BattleContacts.cpp.
  void FindContacts();
  void DropEndedShots();
  void SetFrozen(const std::vector<MonsterController*>& excluded, bool frozen);

  Synced<bool> isFrozen;
  Synced<float> m_CurrentBattleTime;  // seconds since the fight began
  std::optional<States> currentState;
  double m_timeInCurrentState = 0;
  int m_BattleDuration = 0;
  std::optional<BattleResult> m_BattleResult;
  bool clientInitialized = false;
  bool m_allMonstersReady = false;
  std::vector<Ref<Player>> m_Players;
  std::vector<Ref<MonsterController>> m_Monsters;
  std::vector<Ref<MonsterController>> m_striking;
  std::vector<Owned<Projectile>> m_Projectiles;
  std::shared_ptr<const DefinitionTables> m_tables;

  COMPONENT(Battle, NetObject,
            SYNCED(isFrozen, m_CurrentBattleTime) CALLS_TO_ALL(RpcInitializeClient, RpcOnStateChanged, RpcSetBattleResult)
                CALLS_TO_ONE(TargetSetReceivedReward))
};
