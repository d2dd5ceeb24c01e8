#include "game/connectivity/social/SocialPlayer.h"

#include <algorithm>

#include "engine/base/Find.h"

using Status = Friend::ConfirmationStatus;

void SocialPlayer::SetPresenceState(PlayerPresenceState state) {
  if (std::exchange(m_presence, state) != state) PresenceStateChangedEvent(state);
}

Friend* SocialPlayer::Find(const std::string& playerId) { return FindIn(m_friends, playerId, &Friend::PlayerId); }
const Friend* SocialPlayer::GetFriend(const std::string& playerId) const {
  return const_cast<SocialPlayer*>(this)->Find(playerId);
}

void SocialPlayer::Count() {
  if (!m_isListKnown) return;
  PendingFriendRequestsCount = int16_t(std::ranges::count(m_friends, Status::PendingIn, &Friend::CurrentConfirmationStatus));
  ConnectedFriendsCount =
      int16_t(std::ranges::count_if(m_friends, [](const Friend& f) { return f.PresenceState != PlayerPresenceState::Offline; }));
}

void SocialPlayer::SetFriends(std::vector<Friend> friends) {
  m_friends = std::move(friends);
  m_isListKnown = true;
  Count();
}

bool SocialPlayer::AddFriend(Friend added, Status status) {
  if (int(m_friends.size()) >= MaxFriends || added.PlayerId == PlayerId || Find(added.PlayerId)) return false;
  added.CurrentConfirmationStatus = status;
  m_friends.push_back(std::move(added));
  if (status == Status::PendingIn) PendingFriendRequestsCount++;
  Count();
  return true;
}

void SocialPlayer::OnFriendshipRequestAccepted(const Friend& by) {
  Friend* listed = Find(by.PlayerId);
  if (!listed) return;
  *listed = by;
  listed->CurrentConfirmationStatus = Status::Confirmed;
  Count();
}

void SocialPlayer::AcceptFriend(const std::string& playerId) {
  Friend* listed = Find(playerId);
  if (!listed) throw AcceptFriendException("Friend doesn't exist");
  if (listed->CurrentConfirmationStatus != Status::PendingIn)
    throw AcceptFriendException("Invalid friend confirmation status: " + std::string(NameOf(listed->CurrentConfirmationStatus)));
  listed->CurrentConfirmationStatus = Status::Confirmed;
  Count();
}

void SocialPlayer::RemoveFriend(const std::string& playerId) {
  std::erase_if(m_friends, [&](const Friend& f) { return f.PlayerId == playerId; });
  Count();
}

void SocialPlayer::OnFriendPresenceStateChanged(const std::string& playerId, PlayerPresenceState state) {
  if (Friend* listed = Find(playerId)) listed->PresenceState = state;
  Count();
}

void SocialPlayer::AddInvitation(const std::string& invitationId) {
  m_invitations.insert(invitationId);
  SetPresenceState(PlayerPresenceState::InGame);
}

bool SocialPlayer::OnInvitationRefused(const std::string& invitationId) {
  if (m_invitations.erase(invitationId) == 0) return false;
  SetPresenceState(PlayerPresenceState::Online);
  return true;
}
