#pragma once
#include <set>
#include <stdexcept>

#include "engine/base/Signal.h"
#include "game/records/social/Friend.h"

/// There is no request from this player that could be accepted.
struct AcceptFriendException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// What the client knows about the player's friends, invitations and presence. Each connection begins with a new one. Without an
/// id there is no player, so nobody can be added as a friend.
class SocialPlayer {
 public:
  SocialPlayer() = default;
  SocialPlayer(std::string playerId, int maxFriends) : PlayerId(std::move(playerId)), MaxFriends(maxFriends) {}

  std::string PlayerId;
  int MaxFriends = 0;                      // also counts requests that haven't been answered
  int16_t PendingFriendRequestsCount = 0;  // the latest number, from the server or from the list
  int16_t ConnectedFriendsCount = 0;

  PlayerPresenceState CurrentPresenceState() const { return m_presence; }
  void SetPresenceState(PlayerPresenceState state);
  Signal<PlayerPresenceState> PresenceStateChangedEvent;

  const std::vector<Friend>& GetFriends() const { return m_friends; }
  /// Null if there is no such friend.
  const Friend* GetFriend(const std::string& playerId) const;
  void SetFriends(std::vector<Friend> friends);
  /// False if the list is full, or already has this player, or if it is the player's own id.
  bool AddPendingOutFriend(Friend added) { return AddFriend(std::move(added), Friend::ConfirmationStatus::PendingOut); }
  void OnFriendshipRequestReceived(Friend from) { AddFriend(std::move(from), Friend::ConfirmationStatus::PendingIn); }
  void OnFriendshipRequestAccepted(const Friend& by);
  /// Throws AcceptFriendException if this player hasn't asked.
  void AcceptFriend(const std::string& playerId);
  void RemoveFriend(const std::string& playerId);
  void OnFriendPresenceStateChanged(const std::string& playerId, PlayerPresenceState state);

  /// Remembers an invitation that the player has sent or received. The player counts as busy until it is answered.
  void AddInvitation(const std::string& invitationId);
  // Both are false if the invitation isn't open any more.
  bool OnInvitationAccepted(const std::string& invitationId) { return m_invitations.erase(invitationId) > 0; }
  bool OnInvitationRefused(const std::string& invitationId);

 private:
  Friend* Find(const std::string& playerId);
  bool AddFriend(Friend added, Friend::ConfirmationStatus status);
  /// Counts the friends in the list. Until the whole list has arrived, the server's own numbers are used.
  void Count();

  PlayerPresenceState m_presence = PlayerPresenceState::Offline;
  std::vector<Friend> m_friends;  // until the whole list has arrived, only those of whom an event has told
  bool m_isListKnown = false;
  std::set<std::string> m_invitations;  // the ids of invitations that haven't been answered yet
};
