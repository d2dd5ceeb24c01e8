#pragma once
#include "engine/base/Describe.h"

/// The states of the client, from its start to the end of a battle. There is a class for each.
enum class GameStateTag {
  NOSTATE = 0,
  INIT = 1,
  AUTHENTICATION = 2,
  CLIENT_GAMEDATA_RETRIEVAL = 3,
  SYSTEM_AVAILABILITY_CHECK = 4,
  CONTENT_UPDATE = 5,
  LOAD_GAME_ASSETS = 6,
  IN_MENU = 7,
  IN_BATTLE = 8,
  ERROR = 9
};
ENUM(GameStateTag, NOSTATE, INIT, AUTHENTICATION, CLIENT_GAMEDATA_RETRIEVAL, SYSTEM_AVAILABILITY_CHECK, CONTENT_UPDATE,
     LOAD_GAME_ASSETS, IN_MENU, IN_BATTLE, ERROR)

/// The state machine's last error. Codes 1 to 3 lead to the ERROR state.
enum class GameStatusCode {
  OK = 0,
  AUTH_ERROR = 1,
  DATA_ERROR = 2,
  NETWORK_ERROR = 3,
  NO_SERVERS_ERROR = 4,
  OUTDATED_ERROR = 5,
  TOO_NEW_ERROR = 6,
  ASSETS_ERROR = 7,
  SYSTEM_UPDATING_ERROR = 8
};
ENUM(GameStatusCode, OK, AUTH_ERROR, DATA_ERROR, NETWORK_ERROR, NO_SERVERS_ERROR, OUTDATED_ERROR, TOO_NEW_ERROR, ASSETS_ERROR,
     SYSTEM_UPDATING_ERROR)
