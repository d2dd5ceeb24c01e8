#include "game/ui/social/classes.h"

#include "game/figures/portraits/SamplePictures.h"
#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/framework/registry/SampleGameData.h"
#include "game/ui/social/SampleFriends.h"
#include "game/ui/social/counters/Counters.h"
#include "game/ui/social/counters/UISocialScreenButton.h"
#include "game/ui/social/counters/UIUnseenNewsCountWatcher.h"
#include "game/ui/social/friends/UIAddFriendPopup.h"
#include "game/ui/social/friends/UIDeleteFriendPopup.h"
#include "game/ui/social/friends/UIFriendList.h"
#include "game/ui/social/friends/UIFriendScreen.h"
#include "game/ui/social/invitations/UIBattleProposalPanel.h"
#include "game/ui/social/invitations/UIInviteToBattlePopup.h"
#include "game/ui/social/invitations/UISocialNotification.h"

namespace {
/// Forty of them: friends, and requests in both directions.
void SampleFriendList(SampleData& data) {
  using enum PlayerPresenceState;
  using enum Friend::ConfirmationStatus;
  constexpr std::pair<PlayerPresenceState, Friend::ConfirmationStatus> states[] = {{Online, Confirmed},   {Offline, PendingIn},
                                                                                   {InGame, Confirmed},   {Offline, Confirmed},
                                                                                   {Offline, PendingOut}, {Offline, Confirmed}};
  SampleFriends& friends = data.Add<SampleFriends>();
  for (size_t i = 0; i < 40; i++) {
    auto [presence, status] = states[i % std::size(states)];
    SamplePerson person = PersonAt(int(i) * 3 + 4);  // as the ranking's friends
    friends.friends.push_back({person.id, person.name, presence, status});
  }
  if (!data.Has<IProfilePictureService>()) data.Add<SamplePictures>();
  data.Get<UIFriendPopupModel>().Friend = friends.friends[0];
}

void SampleSearch(SampleData& data) {
  SampleFriendList(data);
  SamplePlayer(data);
}
}  // namespace

void RegisterSocialClasses() {
  RegisterScreen<UIFriendScreen>("FriendScreen", SampleFriendList);
  RegisterScreen<UIConfirmedFriendsScreen, UIFriendPanel>("ConfirmedFriendsScreen", SampleFriendList);
  RegisterScreen<UIPendingFriendsScreen, UIFriendPanel>("PendingFriendsScreen", SampleFriendList);
  RegisterScreen<UIDeleteFriendPopup>("DeleteFriendConfirmationPopup", SampleFriendList);
  RegisterScreen<UIAddFriendPopUp>("AddFriendPopup", SampleSearch);
  RegisterScreen<UIInviteToBattlePopup>("InviteToBattlePopup", SampleFriendList);
  RegisterClasses<UIBattleProposalPanel, UISocialNotification, UISocialScreenButton, UIFloatingCounter, UINotificationCounter,
                  UIUnseenNewsCountWatcher>();
}
