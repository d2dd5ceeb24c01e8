#include "game/ui/social/Friends_sample.h"

#include <algorithm>
#include <stdexcept>

#include "game/contracts/IOnlineService.h"
#include "game/figures/portraits/Pictures_sample.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/social/friends/UIDeleteFriendPopup.h"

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
  co_await Frames(frames);
  if (fails) throw std::runtime_error("the sample was told to fail");
  OnFriendListChangedEvent();
}

Task<bool> SampleFriends::Answer(std::string what, Invitation invitation) {
  asked += what;
  co_await NextFrame();
  if (fails) throw std::runtime_error("the sample was told to fail");
  if (incoming && incoming->Id == invitation.Id) incoming.reset();
  if (what == "decline ") OnBattleProposalDeclinedEvent(invitation);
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

namespace {
/// Adds forty players: friends, and requests in both directions.
void SampleFriendList(SampleData& data) {
  using enum PlayerPresenceState;
  using enum Friend::ConfirmationStatus;
  constexpr std::pair<PlayerPresenceState, Friend::ConfirmationStatus> states[] = {{Online, Confirmed},   {Offline, PendingIn},
                                                                                   {InGame, Confirmed},   {Offline, Confirmed},
                                                                                   {Offline, PendingOut}, {Offline, Confirmed}};
  SampleFriends& friends = data.Add<SampleFriends>();
  for (size_t i = 0; i < 40; i++) {
    auto [presence, status] = states[i % std::size(states)];
    SamplePerson person = PersonAt(int(i) * 3 + 4);  // the ranking shows the same players as friends
    friends.friends.push_back({person.id, person.name, presence, status});
  }
  if (!data.Has<IProfilePictureService>()) data.Add<SamplePictures>();
  data.Get<UIFriendPopupModel>().Friend = friends.friends[0];
}

void SampleSearch(SampleData& data) {
  SampleFriendList(data);
  SamplePlayer(data);
  if (!data.Has<IOnlineService>()) data.AddNone<IOnlineService>();
}

const ScreenSamples friends{
    {"FriendScreen", SampleFriendList},         {"ConfirmedFriendsScreen", SampleFriendList},
    {"PendingFriendsScreen", SampleFriendList}, {"DeleteFriendConfirmationPopup", SampleFriendList},
    {"AddFriendPopup", SampleSearch},           {"InviteToBattlePopup", SampleFriendList},
};
}  // namespace
