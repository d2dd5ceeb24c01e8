#pragma once
#include "engine/base/Dates.h"
#include "engine/base/Json.h"

/// A running match to which the player can return.
struct ReconnectionData {
  DateTime TimeStamp;
  std::string ArenaId;
  std::string Ticket;
  std::string ServerIp;
  uint16_t ServerPort = 0;
  std::string RoomUID;
  bool operator==(const ReconnectionData&) const = default;
  DESCRIBE(ReconnectionData, Nothing, FIELDS(TimeStamp, ArenaId, Ticket, ServerIp, ServerPort, RoomUID))
};

/// How far a new player has come. Stored data has the name or the number.
enum class TutorialStep {
  CHOOSE_STARTER,
  TRAINER_CUSTOMIZATION_AND_NAME,
  BATTLE_ATTACK,
  OPEN_CHEST_1,
  LEVEL_UP,
  BATTLE_SECOND_SKILL,
  OPEN_CHEST_2,
  OPEN_EGG_1,
  BATTLE_SWITCH_DODGE,
  OPEN_CHEST_3,
  USE_RAINBOW_STONE,
  OPEN_EGG_2,
  BATTLE_SWITCH_DEFEND,
  OPEN_CHEST_4,
  OPEN_EGG_3,
  BATTLE_FINAL_TEST,
  OPEN_CHEST_5,
  OPEN_EGG_4,
  DONE
};
ENUM(TutorialStep, CHOOSE_STARTER, TRAINER_CUSTOMIZATION_AND_NAME, BATTLE_ATTACK, OPEN_CHEST_1, LEVEL_UP, BATTLE_SECOND_SKILL,
     OPEN_CHEST_2, OPEN_EGG_1, BATTLE_SWITCH_DODGE, OPEN_CHEST_3, USE_RAINBOW_STONE, OPEN_EGG_2, BATTLE_SWITCH_DEFEND,
     OPEN_CHEST_4, OPEN_EGG_3, BATTLE_FINAL_TEST, OPEN_CHEST_5, OPEN_EGG_4, DONE)
