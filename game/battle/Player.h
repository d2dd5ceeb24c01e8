#pragma once
#include "engine/net/NetObject.h"
#include "game/battle/BattleRecords.h"
#include "game/battle/monster/StateTags.h"
#include "game/records/battle/MonsterTeamInBattle.h"

class Battle;
class MonsterController;

/// Who takes part in a battle, a person or a bot. The only way on which a client acts on it: with the commands of its own player.
class Player : public NetObject {
 public:
  using States = PlayerStates;

  // --- Who it is ---

  const std::string& PlayerId() const { return m_data.playerId; }
  std::string PlayerName;  // as shown; the tutorial gives another one
  int PlayerFame = 0;
  bool IsBot() const { return m_data.isBot; }
  const ::Skin& Skin() const { return m_data.skin; }
  const ::Outfit& Outfit() const { return m_data.outfit; }
  int TotalMonstersInTeam() const { return int(m_data.totalMonstersInTeam); }
  int TeamNumber() const { return m_teamNumber; }
  int PlayerNumber() const { return m_PlayerNumber; }
  /// The team of this client's player; -1 before it is known and after the battle.
  static int LocalPlayerTeam();

  // --- What it has ---

  /// The one that fights; none before it came.
  MonsterController* Monster() const { return mMonster.Get(); }
  /// Slot 0 fights. A client knows its own player's; the fighting monster has newer values.
  const MonsterTeamInBattle& MonsterTeam() const { return m_MonsterTeam; }
  Synced<int> mMonstersAlive{-1};
  /// For how many seconds the battle still waits for a person whose line is broken. -1: for nobody.
  Synced<int> mSecondsAwaited{-1};
  States CurrentState() const { return currentState; }
  /// How the monster before this one left.
  StateTags PreviousMonsterLastState() const { return mPreviousMonsterLastState; }
  int GetFirstMonsterAliveInBench() const;  // -1: none
  ChangeAvailability CanChangeMonster(int monsterIndex) const;

  // --- What the local player does ---

  /// Begins the cast at once; the server confirms or refuses it.
  void DoSkill(int skillIndex, int targetIndex = 0, bool allowWhenFrozen = false);
  /// Leaves all to the server. The last value is the skill's own.
  void SendSkill(int skillIndex, int targetIndex, float param);
  /// Two places of the bench.
  void SwapMonster(int fromIndex, int toIndex);
  void ChangeMonster(int monsterIndex);
  bool InputEnabled() const { return forcedInputEnabled.value_or(m_InputEnabled); }
  void SetInputEnabled(bool enabled) { m_InputEnabled = enabled; }
  std::optional<bool> forcedInputEnabled;  // the tutorial's word, over the battle's

  Signal<int, int> OnTeamChangedEvent;                            // two slots were exchanged, or what stands in one has changed
  Signal<Player&, int, int> OnTeamChangedClientEvent;             // asked for, on this client
  Signal<Player&, int> OnMonsterChangeClientEvent;                // likewise
  Signal<Player&, int> OnPlayerPlayerCommandReceivedClientEvent;  // a skill was pressed

  // --- The server's side ---

  void StartOnServer(Battle& battle, MonsterController& monster, RpcClientInitializeData data, MonsterTeamInBattle team,
                     int number);
  /// Tells a client who it is and, its own one, what team it has.
  void Introduce(NetConnection& client);
  /// Tries again what was pressed a little too early.
  void Tick(float seconds);
  /// As the commands do it, for bots. False: refused.
  bool UseSkill(int skillIndex, int targetIndex, float castTimer);
  bool BeginChange(int monsterIndex);
  /// The monster has left: the chosen one takes its place.
  void FinishChange();
  /// Throws the monster out for the first living one of the bench. False: there is none, or a buff holds it.
  bool ForceChange();
  /// The next one after a knock-out. False: that was the last.
  bool BringNext();
  void UpdateMonstersAlive();
  /// Something befell a monster on the bench: its player's client hears of it.
  void TellBench(int slot);
  void SetState(States state) { currentState = state; }

  // --- Commands of its client ---

  void CmdUseSkill(int skillIndex, int targetIndex, float param);
  void CmdSwapMonster(int fromIndex, int toIndex);
  void CmdChangeMonster(int monsterIndex);

  // --- Lessons wait for their player; other battles don't ---

  /// The client stands still, or goes on.
  void CmdRest(bool rests);
  void Rest(bool rests) { Command(&Player::CmdRest, rests); }
  /// The client will stand still when the enemy has run at the player's monster for so many seconds. The server does so by
  /// itself: a client that hears of it late would be struck meanwhile.
  void CmdRestBeforeBlow(float seconds) { m_restsBeforeBlow = seconds; }
  void RestBeforeBlow(float seconds) { Command(&Player::CmdRestBeforeBlow, seconds); }
  /// True while that enemy can still be answered.
  bool IsRunAt(float seconds) const;
  bool AwaitsBlow() const { return m_restsBeforeBlow.has_value(); }
  bool WantsRest() const;

  // --- Calls to clients; bytes hold one record ---

  void RpcClientInitialize(Bytes data);
  void RpcSetMonsterController(uint32_t monsterControllerId, int teamNumber);
  void TargetInitTeam(Bytes team);
  void TargetTeamMonstersSwapped(int fromIndex, int toIndex);
  void TargetUpdateMonsterInTeam(int index, Bytes monster);
  void TargetSwapDeadMonster(int toIndex);

 protected:
  void OnLocalStart() override;
  void OnNetStop() override;

 private:
  struct Press {
    int skillIndex, targetIndex;
    float castTimer;
    float secondsLeft;
  };
  bool MayAct() const;
  /// Slot 0's monster comes, after another one has left in that state.
  void EnterField(StateTags lastState);
  template <class... P, class... A> void TellOwner(void (Player::*call)(P...), const A&... arguments);

  Synced<StateTags> mPreviousMonsterLastState;
  Synced<bool> m_InputEnabled{true};
  Synced<int> m_PlayerNumber;
  Synced<int> m_teamNumber;
  RpcClientInitializeData m_data;
  MonsterTeamInBattle m_MonsterTeam;
  Ref<MonsterController> mMonster;
  Ref<Battle> m_Battle;  // on the server
  States currentState = States::ALIVE;
  std::optional<Press> m_press;
  std::shared_ptr<MonsterDataInBattle> m_nextMonster;  // chosen, while the other one leaves
  bool m_rests = false;
  std::optional<float> m_restsBeforeBlow;

  COMPONENT(Player, NetObject,
            SYNCED(mPreviousMonsterLastState, mMonstersAlive, m_InputEnabled, m_PlayerNumber, m_teamNumber, mSecondsAwaited)
                COMMANDS(CmdUseSkill, CmdSwapMonster, CmdChangeMonster, CmdRest, CmdRestBeforeBlow)
                    CALLS_TO_ALL(RpcClientInitialize, RpcSetMonsterController)
                        CALLS_TO_ONE(TargetInitTeam, TargetTeamMonstersSwapped, TargetUpdateMonsterInTeam, TargetSwapDeadMonster))
};
