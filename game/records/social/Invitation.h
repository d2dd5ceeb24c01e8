#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Describe.h"

/// An invitation by a friend to a battle.
struct Invitation {
  enum class Type : uint8_t { PartyInvitation = 0, ChallengeRequest = 1 };
  enum class InvitationStates : uint8_t { Pending = 0, Accepting = 1, Accepted = 2, Declined = 3, Cancelled = 4 };

  Type InviteType = Type::ChallengeRequest;
  std::string Id = {};
  std::string SenderPlayerName = {};
  std::string SenderPlayerId = {};
  std::string ReceiverPlayerId = {};
  InvitationStates State = InvitationStates::Pending;
  DESCRIBE(Invitation, Nothing, FIELDS(InviteType, Id, SenderPlayerName, SenderPlayerId, ReceiverPlayerId, State))
};
