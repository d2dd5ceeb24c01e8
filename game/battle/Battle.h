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

/// One battle. The server decides it in Tick(); a client's copy records what the server says, moves shots, and answers what
/// skills, buffs and screens ask. Everybody finds the others of the same battle, and of the same side, through it.
class Battle : public NetObject {
 public:
  using States = BattleStates;
  static constexpr int order = -20;  // before its monsters
  static constexpr float TIME_IN_COUNTDOWN = 3;
  static constexpr float WaitingPlayersTimeout = 10;

  // --- What is going on ---

  /// None before the server has told.
  std::optional<States> CurrentState() const { return currentState; }
  bool IsFighting() const { return currentState == States::INBATTLE; }
  Signal<States> StateChangedEvent;
  double TimeInCurrentState() const { return m_timeInCurrentState; }
  int BattleDuration() const { return m_BattleDuration; }  // seconds of INBATTLE
  /// On the server: the clock doesn't end it. No battle is like that yet.
  bool IsInfiniteBattle = false;
  /// 0 outside INBATTLE.
  float CurrentBattleTime() const { return IsFighting() ? m_CurrentBattleTime.Get() : 0; }
  /// None before it is known; shown as a draw.
  std::optional<BattleResult> CurrentBattleResult() const { return m_BattleResult; }
  /// Also when the fight is over.
  float TimeFought() const { return m_CurrentBattleTime; }
  static bool IsWinner(int teamNumber, std::optional<BattleResult> result);
  std::optional<BattleRewardData> receivedReward;  // the local player's
  bool AllMonstersReady() const { return m_allMonstersReady; }

  // --- Who is in it ---

  const std::vector<Ref<Player>>& Players() const { return m_Players; }
  const std::vector<Ref<MonsterController>>& Monsters() const { return m_Monsters; }
  /// The active monsters of the other players, in their order.
  std::vector<MonsterController*> GetEnemies(const MonsterController& monster) const;
  /// Likewise of its own side, itself included.
  std::vector<MonsterController*> GetAllies(const MonsterController& monster) const;
  MonsterController* GetFirstEnemy(const MonsterController& monster) const;
  MonsterController* GetFirstAlly(const MonsterController& monster) const;  // nobody asks for it yet
  Player* GetOpponentPlayer(const Player& player) const;
  int GetNumberOfAliveMonstersInTeam(int teamNumber) const;
  /// None for an unknown id, and for an object of another kind.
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
  /// The definitions that it began with.
  const DefinitionTables& tables() const { return *m_tables; }
  /// Shows it. None on a server, and before a client's scene is there.
  Ref<IBattleView> view;

  // --- The server's side ---

  /// Before anything in it begins. The same seed gives the same battle.
  void StartOnServer(int battleSeconds, uint64_t seed);
  void AddOnServer(Player& player, MonsterController& monster);
  /// Who watches it; messages go to them.
  std::vector<Ref<NetConnection>> audience;
  /// A client that comes, also late, when it has been shown the players and monsters.
  void Introduce(NetConnection& client);
  void GoToState(States state);
  void SetResult(BattleResult result);
  /// One step of fixed length.
  void Tick(float seconds);
  /// Lets the monster's skill strike when all have made their step: blows of one moment both land.
  void StrikeWithTick(MonsterController& monster);
  Random random;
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
  // BattleContacts.cpp
  void FindContacts();
  void DropEndedShots();
  void SetFrozen(const std::vector<MonsterController*>& excluded, bool frozen);

  Synced<bool> isFrozen;
  Synced<float> m_CurrentBattleTime;  // seconds of INBATTLE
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
