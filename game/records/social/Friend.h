#pragma once
#include "engine/base/Json.h"

enum class PlayerPresenceState : uint8_t { Offline = 0, Online = 1, InGame = 2, OnlineInParty = 3, InGameInParty = 4 };
ENUM(PlayerPresenceState, Offline, Online, InGame, OnlineInParty, InGameInParty)

struct Friend {
  enum class ConfirmationStatus {
    Confirmed = 0,
    PendingIn = 1,  // has asked the local player
    PendingOut = 2  // was asked by the local player
  };
  std::string PlayerId = {};
  std::string DisplayName = {};
  PlayerPresenceState PresenceState = PlayerPresenceState::Offline;
  ConfirmationStatus CurrentConfirmationStatus = ConfirmationStatus::Confirmed;
  bool operator==(const Friend& other) const { return PlayerId == other.PlayerId; }
  DESCRIBE(Friend, Nothing, FIELDS(PlayerId, DisplayName, PresenceState, CurrentConfirmationStatus))
};
ENUM(Friend::ConfirmationStatus, Confirmed, PendingIn, PendingOut)
