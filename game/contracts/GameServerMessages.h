#pragma once
#include <cstdint>
#include <string>

#include "engine/net/Wire.h"

/// The first word of a client to its game server, which answers with the same.
struct JoinMessage {
  uint16_t numberOfPlayers = 1;  // on this device
  std::string matchmakingTicket;
  std::string lobbyId;
  bool forceBots = false;
  DESCRIBE(JoinMessage, Nothing, FIELDS(numberOfPlayers) SECRET(matchmakingTicket) FIELDS(lobbyId, forceBots))
};

/// The game server is about to close the connection.
struct RoomDisconnectMessage {
  enum Reason : uint16_t { UNKNOWN = 0, ENDED = 1 };
  uint16_t reason = UNKNOWN;  // ENDED: the battle is over, and the disconnection is no failure
  DESCRIBE(RoomDisconnectMessage, Nothing, FIELDS(reason))
};

/// Makes them known to the networking layer, on both sides.
void RegisterGameServerMessages();
