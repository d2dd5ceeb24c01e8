#pragma once
#include "engine/net/NetObject.h"
#include "game/battle/BattleRecords.h"
#include "game/battle/monster/StateTags.h"
#include "game/records/battle/MonsterTeamInBattle.h"

class Battle;
class MonsterController;

/// A person or a bot who takes part in a battle. A client can change a battle only by the commands of its own player.
class Player : public NetObject {
 public:
  using States = PlayerStates;

  // --- Who it is ---

  const std::string& PlayerId() const { return m_data.playerId; }
  std::string PlayerName;  // the name that is shown; the tutorial sets another one
  int PlayerFame = 0;
  bool IsBot() const { return m_data.isBot; }
  const ::Skin& Skin() const { return m_data.skin; }
  const ::Outfit& Outfit() const { return m_data.outfit; }
  int TotalMonstersInTeam() const { return int(m_data.totalMonstersInTeam); }
  int TeamNumber() const { return m_teamNumber; }
  int PlayerNumber() const { return m_PlayerNumber; }
  /// The team number of the player who uses this client. −1 until it is known, and after the battle.
  static int LocalPlayerTeam();

  // --- What it has ---

  /// The monster that fights. Null until it has come.
  MonsterController* Monster() const { return m_monster.Get(); }
  /// The team. The monster in slot 0 fights. A client knows only its own player's team, and Monster() has newer values than slot
  /// 0.
  const MonsterTeamInBattle& MonsterTeam() const { return m_MonsterTeam; }
  Synced<int> mMonstersAlive{-1};
  /// If a person's connection is broken: for how many more seconds the battle waits for them. −1 if it isn't waiting.
  Synced<int> mSecondsAwaited{-1};
  States CurrentState() const { return currentState; }
  /// The last state of the monster that was on the field before this one.
  StateTags PreviousMonsterLastState() const { return mPreviousMonsterLastState; }
  int GetFirstMonsterAliveInBench() const;  // −1 if there is none
  ChangeAvailability CanChangeMonster(int monsterIndex) const;

  // --- What the local player does ---

  /// Uses a skill. The client begins the cast at once, and the server confirms or refuses it.
  void DoSkill(int skillIndex, int targetIndex = 0, bool allowWhenFrozen = false);
  /// Asks the server to use a skill, without beginning anything here. Each skill gives `param` a meaning of its own.
  void SendSkill(int skillIndex, int targetIndex, float param);
  /// Exchanges two monsters of the bench.
  void SwapMonster(int fromIndex, int toIndex);
  void ChangeMonster(int monsterIndex);
  bool InputEnabled() const { return forcedInputEnabled.value_or(m_InputEnabled); }
  void SetInputEnabled(bool enabled) { m_InputEnabled = enabled; }
  std::optional<bool> forcedInputEnabled;  // if the tutorial sets this, it counts instead of the battle's own value

  Signal<int, int> OnTeamChangedEvent;                            // two slots were exchanged; if equal, that slot has changed
  Signal<Player&, int, int> OnTeamChangedClientEvent;             // this client has asked for an exchange of two slots
  Signal<Player&, int> OnMonsterChangeClientEvent;                // this client has asked for another active monster
  Signal<Player&, int> OnPlayerPlayerCommandReceivedClientEvent;  // this client's player has pressed a skill

  // --- The server's side ---

  void StartOnServer(Battle& battle, MonsterController& monster, RpcClientInitializeData data, MonsterTeamInBattle team,
                     int number);
  /// Tells a client who the player is. The player's own client also hears what is in the team.
  void Introduce(NetConnection& client);
  /// Tries a skill again that was used a little too early.
  void Tick(float seconds);
  /// What the commands do. Bots call these directly. False if it is refused.
  bool UseSkill(int skillIndex, int targetIndex, float castTimer);
  bool BeginChange(int monsterIndex);
  /// Called when the old monster has left: the chosen one takes its place.
  void FinishChange();
  /// Replaces the monster by the first living one of the bench. False if there is none, or if a buff holds the monster.
  bool ForceChange();
  /// Brings the next monster after a knock-out. False if there is none left.
  bool BringNext();
  void UpdateMonstersAlive();
  /// Tells the player's client that a monster on the bench has changed.
  void TellBench(int slot);
  void SetState(States state) { currentState = state; }

  // --- Commands of its client ---

  void CmdUseSkill(int skillIndex, int targetIndex, float param);
  void CmdSwapMonster(int fromIndex, int toIndex);
  void CmdChangeMonster(int monsterIndex);

  // --- In lessons the server's battle stands still when the client's does; other battles go on ---

  /// The client's battle stands still, or goes on again.
  void CmdRest(bool rests);
  void Rest(bool rests) { Command(&Player::CmdRest, rests); }
  /// The client will stand still as soon as the enemy has run at its monster for so many seconds. The server does so by itself:
  /// if it waited for the client's word, the blow might land before.
  void CmdRestBeforeBlow(float seconds) { m_restsBeforeBlow = seconds; }
  void RestBeforeBlow(float seconds) { Command(&Player::CmdRestBeforeBlow, seconds); }
  /// Whether the enemy has been running for so many seconds, and the own monster can still answer.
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
  /// The monster in slot 0 comes onto the field. `lastState` is the last state of the one before it.
  void EnterField(StateTags lastState);
  template <class... P, class... A> void TellOwner(void (Player::*call)(P...), const A&... arguments);

  Synced<StateTags> mPreviousMonsterLastState;
  Synced<bool> m_InputEnabled{true};
  Synced<int> m_PlayerNumber;
  Synced<int> m_teamNumber;
  RpcClientInitializeData m_data;
  MonsterTeamInBattle m_MonsterTeam;
  Ref<MonsterController> m_monster;
  Ref<Battle> m_Battle;  // only set on the server
  States currentState = States::ALIVE;
  std::optional<Press> m_press;
  std::shared_ptr<MonsterDataInBattle> m_nextMonster;  // the next monster, while the old one leaves
  bool m_rests = false;
  std::optional<float> m_restsBeforeBlow;

  COMPONENT(Player, NetObject,
            SYNCED(mPreviousMonsterLastState, mMonstersAlive, m_InputEnabled, m_PlayerNumber, m_teamNumber, mSecondsAwaited)
                COMMANDS(CmdUseSkill, CmdSwapMonster, CmdChangeMonster, CmdRest, CmdRestBeforeBlow)
                    CALLS_TO_ALL(RpcClientInitialize, RpcSetMonsterController)
                        CALLS_TO_ONE(TargetInitTeam, TargetTeamMonstersSwapped, TargetUpdateMonsterInTeam, TargetSwapDeadMonster))
};
