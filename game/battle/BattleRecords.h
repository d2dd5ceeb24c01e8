#pragma once
#include "engine/net/Wire.h"
#include "game/records/OptionalText.h"
#include "game/records/trainer/TrainerLook.h"

enum class BattleStates { INIT, PREBATTLE, WAITING_PLAYERS, COUNTDOWN, INBATTLE, POSTBATTLE, AFTERMATCH, IDLE, ERROR };
ENUM(BattleStates, INIT, PREBATTLE, WAITING_PLAYERS, COUNTDOWN, INBATTLE, POSTBATTLE, AFTERMATCH, IDLE, ERROR)

enum class BattleResult { Draw = -1, Team_0_Won = 0, Team_1_Won = 1 };
ENUM(BattleResult, Draw, Team_0_Won, Team_1_Won)

/// What one player gets for a battle.
struct BattleRewardData {
  int gold = 0;
  OptionalText chestType;  // empty if there is no chest
  int chestId = 0;
  int famePoints = 0;  // never negative: the result says whether they are won or lost
  int koCount = 0;     // enemies that this side knocked out
  bool ContainsChest() const { return !chestType.empty(); }
  DESCRIBE(BattleRewardData, Nothing, FIELDS(gold, chestType, chestId, famePoints, koCount))
};

/// What all clients are told of a player.
struct RpcClientInitializeData {
  uint32_t totalMonstersInTeam = 0;
  std::string playerId;
  std::string playerName;
  uint32_t playerFame = 0;
  bool isBot = false;
  Skin skin;
  Outfit outfit;
  DESCRIBE(RpcClientInitializeData, Nothing, FIELDS(totalMonstersInTeam, playerId, playerName, playerFame, isBot, skin, outfit))
};

/// Why the active monster can or can't be changed for another one.
enum class ChangeAvailability {
  NULL_MONSTER,
  AVAILABLE,
  MONSTER_NOT_IDLE,
  PREVENTED_BY_BUFF,
  PREVENTED_BY_SKILL,
  PLAYER_INPUT_DISABLED,
  DEAD
};
ENUM(ChangeAvailability, NULL_MONSTER, AVAILABLE, MONSTER_NOT_IDLE, PREVENTED_BY_BUFF, PREVENTED_BY_SKILL, PLAYER_INPUT_DISABLED,
     DEAD)

enum class PlayerStates { ALIVE, DEFEATED, DISCONNECTED };
ENUM(PlayerStates, ALIVE, DEFEATED, DISCONNECTED)

/// A monster's energy and hit points, which the server sends again and again.
struct SyncMonsterStatsMessage {
  uint32_t monsterControllerNetId = 0;
  float newMpValue = 0;
  int newHpValue = 0;
  DESCRIBE(SyncMonsterStatsMessage, Nothing, FIELDS(monsterControllerNetId, newMpValue, newHpValue))
};
