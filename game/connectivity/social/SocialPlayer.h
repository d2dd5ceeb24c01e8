#pragma once
#include <set>
#include <stdexcept>

#include "engine/base/Signal.h"
#include "game/records/social/Friend.h"

/// The friend isn't known, or hasn't asked.
struct AcceptFriendException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// What the client knows of its player's friends, invitations and presence; each connection begins with a new one. Without an
/// id it stands for nobody: there are no friends, and none can be added.
class SocialPlayer {
 public:
  SocialPlayer() = default;
  SocialPlayer(std::string playerId, int maxFriends) : PlayerId(std::move(playerId)), MaxFriends(maxFriends) {}

  std::string PlayerId;
  int MaxFriends = 0;                      // of every status
  int16_t PendingFriendRequestsCount = 0;  // as the server or the list says, whichever came last
  int16_t ConnectedFriendsCount = 0;

  PlayerPresenceState CurrentPresenceState() const { return m_presence; }
  void SetPresenceState(PlayerPresenceState state);
  Signal<PlayerPresenceState> PresenceStateChangedEvent;

  const std::vector<Friend>& GetFriends() const { return m_friends; }
  /// None when nobody of that id is listed.
  const Friend* GetFriend(const std::string& playerId) const;
  void SetFriends(std::vector<Friend> friends);
  /// False when the list is full, and for the player and whoever is listed already.
  bool AddPendingOutFriend(Friend added) { return AddFriend(std::move(added), Friend::ConfirmationStatus::PendingOut); }
  void OnFriendshipRequestReceived(Friend from) { AddFriend(std::move(from), Friend::ConfirmationStatus::PendingIn); }
  void OnFriendshipRequestAccepted(const Friend& by);
  /// Throws AcceptFriendException unless that player has asked.
  void AcceptFriend(const std::string& playerId);
  void RemoveFriend(const std::string& playerId);
  void OnFriendPresenceStateChanged(const std::string& playerId, PlayerPresenceState state);

  /// The player has sent or received an invitation, and counts as busy until it is answered.
  void AddInvitation(const std::string& invitationId);
  // Both give false for one that isn't open.
  bool OnInvitationAccepted(const std::string& invitationId) { return m_invitations.erase(invitationId) > 0; }
  bool OnInvitationRefused(const std::string& invitationId);

 private:
  Friend* Find(const std::string& playerId);
  bool AddFriend(Friend added, Friend::ConfirmationStatus status);
  /// From the list, once it is known: until then the server's own counts hold.
  void Count();

  PlayerPresenceState m_presence = PlayerPresenceState::Offline;
  std::vector<Friend> m_friends;  // before the server has sent the whole list: only whom this connection brought
  bool m_isListKnown = false;
  std::set<std::string> m_invitations;  // ids of those that are open
};
