#include "game/ui/social/SampleFriends.h"

#include <algorithm>
#include <stdexcept>

int SampleFriends::ConnectedFriendsCount() const {
  return int(std::ranges::count_if(friends, [](const Friend& f) { return f.PresenceState != PlayerPresenceState::Offline; }));
}
int SampleFriends::PendingFriendRequestsCount() const {
  return int(std::ranges::count(friends, Friend::ConfirmationStatus::PendingIn, &Friend::CurrentConfirmationStatus));
}

std::optional<Friend> SampleFriends::GetFriend(const std::string& playerId) const {
  auto found = std::ranges::find(friends, playerId, &Friend::PlayerId);
  return found == friends.end() ? std::nullopt : std::optional(*found);
}

void SampleFriends::NotifyInMenu() {
  asked += "menu ";
  OnInMenuNotifiedEvent();
}

Task<> SampleFriends::Do(std::string what) {
  asked += what;
  co_await NextFrame();
  if (fails) throw std::runtime_error("the sample was told to fail");
  OnFriendListChangedEvent();
}

Task<bool> SampleFriends::Answer(std::string what, Invitation invitation) {
  asked += what;
  co_await NextFrame();
  if (fails) throw std::runtime_error("the sample was told to fail");
  if (incoming && incoming->Id == invitation.Id) incoming.reset();
  if (what == "decline ") OnBattleProposalDeclinedEvent();
  co_return !refuses;
}

Task<std::optional<Invitation>> SampleFriends::SendBattleRequest(std::string playerId) {
  asked += "challenge " + playerId + " ";
  co_await NextFrame();
  if (refuses) co_return std::nullopt;
  Invitation sent;
  sent.Id = "1";
  sent.ReceiverPlayerId = playerId;
  co_return sent;
}
