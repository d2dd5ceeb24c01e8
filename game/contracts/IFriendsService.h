#pragma once
#include <optional>
#include <stdexcept>

#include "engine/base/Task.h"
#include "game/base/GameEvents.h"
#include "game/records/social/Friend.h"
#include "game/records/social/Invitation.h"

/// The local player has the most friends allowed.
struct SenderHasMaxFriendsException : std::runtime_error {
  SenderHasMaxFriendsException() : std::runtime_error("the player has no room for another friend") {}
};
/// The other player has.
struct ReceiverHasMaxFriendsException : std::runtime_error {
  ReceiverHasMaxFriendsException() : std::runtime_error("the other player has no room for another friend") {}
};

/// Friends, their presence, and invitations to a battle. An accepted invitation starts the search for the friendly match.
/// A request that fails fails its task, and raises no event.
class IFriendsService {
 public:
  virtual ~IFriendsService() = default;

  virtual int ConnectedFriendsCount() const = 0;  // friends online
  virtual int PendingFriendRequestsCount() const = 0;
  /// The newest invitation that the player hasn't answered.
  virtual std::optional<Invitation> PendingIncomingBattleRequest() const = 0;

  Signal<> OnConnectedToServer;
  Signal<NetErrorCode> OnDisconnectedFromServer;
  Signal<Invitation> OnBattleProposalReceivedEvent;
  Signal<> OnBattleProposalDeclinedEvent;  // by either side; also when the inviting friend took it back
  Signal<std::string, PlayerPresenceState> OnFriendStateChangedEvent;
  Signal<> OnInMenuNotifiedEvent;
  Signal<> OnFriendListChangedEvent;             // or its counts
  Signal<> OnBattleProposalCancelledEvent;       // the player took back the own one
  Signal<> OnAcceptBattleProposalEvent;          // the player accepted …
  Signal<> OnFriendAcceptedBattleProposalEvent;  // … or the friend: the search for the match begins

  /// Listens to the social server from now on.
  virtual void Initialize() = 0;
  virtual void NotifyInMenu() = 0;
  /// `playerToBattle` is the opponent's id, or empty.
  virtual void NotifyInBattle(std::string playerToBattle) = 0;

  // Each says whether the server agreed.
  virtual Task<bool> AcceptChallengeInvitation(Invitation invitation) = 0;
  virtual Task<bool> DeclineChallengeInvitation(Invitation invitation) = 0;
  virtual Task<bool> CancelBattleRequest(Invitation invitation) = 0;
  /// None when it was refused.
  virtual Task<std::optional<Invitation>> SendBattleRequest(std::string playerId) = 0;
  /// Shortly after an invitation there can't be another.
  virtual bool CanSendBattleRequest() const = 0;

  virtual Task<> RequestFriends() = 0;
  virtual std::optional<Friend> GetFriend(const std::string& playerId) const = 0;
  virtual std::vector<Friend> GetFriends() const = 0;
  /// Fails with one of the exceptions above when a list is full.
  virtual Task<> RequestAddfriend(std::string playerId, std::string displayName) = 0;
  virtual Task<> AcceptFriendshipRequest(std::string playerId) = 0;
  virtual Task<> DeclineFriendshipRequest(std::string playerId) = 0;
  virtual Task<> RemoveFriend(std::string playerId) = 0;
  /// The server reads the player's data anew.
  virtual Task<> RefreshPlayerData() = 0;
};
