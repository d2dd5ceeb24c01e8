#pragma once
// Numbers by which the social server tells what has happened.
#include <cstdint>

#include "engine/base/Describe.h"

/// Why the server has closed the connection.
enum class DisconnectReason : uint8_t {
  Unknown = 0,
  ManualDisconnection = 1,
  ConnectedFromAnotherDevice = 2,
  ProtocolViolation = 3,
  TimeOut = 4
};
ENUM(DisconnectReason, Unknown, ManualDisconnection, ConnectedFromAnotherDevice, ProtocolViolation, TimeOut)

/// The answer to asking somebody to be a friend.
enum class AddFriendErrorCode : uint8_t { Ok = 0, PlayerMaxFriends = 1, FriendMaxFriends = 2, Unknown = 3 };
ENUM(AddFriendErrorCode, Ok, PlayerMaxFriends, FriendMaxFriends, Unknown)

/// The answer to asking for another name.
enum class DisplayNameErrorCodes : uint8_t { Ok = 0, NameNotAvailable = 1, ProfaneDisplayName = 2 };
ENUM(DisplayNameErrorCodes, Ok, NameNotAvailable, ProfaneDisplayName)
