#pragma once
#include <optional>
#include <stdexcept>

#include "engine/base/Task.h"
#include "game/base/GameEvents.h"
#include "game/records/social/Friend.h"
#include "game/records/social/Invitation.h"

/// The local player already has as many friends as are allowed.
struct SenderHasMaxFriendsException : std::runtime_error {
  SenderHasMaxFriendsException() : std::runtime_error("the player has no room for another friend") {}
};
/// The other player already has as many friends as are allowed.
struct ReceiverHasMaxFriendsException : std::runtime_error {
  ReceiverHasMaxFriendsException() : std::runtime_error("the other player has no room for another friend") {}
};

/// Friends, whether they are online, and their invitations to a battle. When an invitation is accepted, the search for the
/// friendly match begins. If a request fails, its task throws, and there is no event.
class IFriendsService {
 public:
  virtual ~IFriendsService() = default;

  virtual int ConnectedFriendsCount() const = 0;  // friends who are online
  virtual int PendingFriendRequestsCount() const = 0;
  /// The newest invitation that the player hasn't answered yet.
  virtual std::optional<Invitation> PendingIncomingBattleRequest() const = 0;

  Signal<> OnConnectedToServer;
  Signal<NetErrorCode> OnDisconnectedFromServer;
  Signal<Invitation> OnBattleProposalReceivedEvent;
  Signal<Invitation> OnBattleProposalDeclinedEvent;  // one of the two has declined, or the inviting friend has cancelled
  Signal<std::string, PlayerPresenceState> OnFriendStateChangedEvent;
  Signal<> OnInMenuNotifiedEvent;
  Signal<> OnFriendListChangedEvent;             // the list or one of the counts has changed
  Signal<> OnBattleProposalCancelledEvent;       // the player has cancelled the invitation to a friend
  Signal<> OnAcceptBattleProposalEvent;          // the player has accepted an invitation
  Signal<> OnFriendAcceptedBattleProposalEvent;  // a friend has accepted the player's invitation

  /// Begins to listen to the social server.
  virtual void Initialize() = 0;
  virtual void NotifyInMenu() = 0;
  /// `playerToBattle` is the opponent's id, or empty.
  virtual void NotifyInBattle(std::string playerToBattle) = 0;

  // False if the server has refused.
  virtual Task<bool> AcceptChallengeInvitation(Invitation invitation) = 0;
  virtual Task<bool> DeclineChallengeInvitation(Invitation invitation) = 0;
  virtual Task<bool> CancelBattleRequest(Invitation invitation) = 0;
  /// Empty if the server has refused.
  virtual Task<std::optional<Invitation>> SendBattleRequest(std::string playerId) = 0;
  /// False for a short time after each invitation.
  virtual bool CanSendBattleRequest() const = 0;

  virtual Task<> RequestFriends() = 0;
  virtual std::optional<Friend> GetFriend(const std::string& playerId) const = 0;
  virtual std::vector<Friend> GetFriends() const = 0;
  /// Throws one of the exceptions above if one of the two has too many friends.
  virtual Task<> RequestAddfriend(std::string playerId, std::string displayName) = 0;
  virtual Task<> AcceptFriendshipRequest(std::string playerId) = 0;
  virtual Task<> DeclineFriendshipRequest(std::string playerId) = 0;
  virtual Task<> RemoveFriend(std::string playerId) = 0;
  /// Lets the server read the player's data again.
  virtual Task<> RefreshPlayerData() = 0;
};
