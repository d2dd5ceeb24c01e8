#pragma once
#include <cstdint>
#include <string>

#include "engine/net/Wire.h"

/// The first message between a client and its game server, in both directions.
struct JoinMessage {
  uint16_t numberOfPlayers = 1;  // how many play on this device
  std::string matchmakingTicket;
  std::string lobbyId;
  bool forceBots = false;
  DESCRIBE(JoinMessage, Nothing, FIELDS(numberOfPlayers) SECRET(matchmakingTicket) FIELDS(lobbyId, forceBots))
};

/// The game server says that it will now close the connection.
struct RoomDisconnectMessage {
  enum Reason : uint16_t { UNKNOWN = 0, ENDED = 1 };
  uint16_t reason = UNKNOWN;  // ENDED if the battle is over; then the disconnection isn't an error
  DESCRIBE(RoomDisconnectMessage, Nothing, FIELDS(reason))
};

/// Registers these messages at the networking layer. Client and server both need this.
void RegisterGameServerMessages();
