#include "game/connectivity/social/SocialPlayer.h"

#include "engine/testing/Testing.h"

namespace {
Friend Somebody(std::string id, PlayerPresenceState presence = PlayerPresenceState::Offline) {
  return {id, "called " + id, presence};
}

std::string Failure(std::function<void()> action) {
  try {
    action();
  } catch (const std::exception& failure) {
    return failure.what();
  }
  return "none";
}
}  // namespace

TEST(SocialPlayer, FriendsComeByRequestAndAcceptance) {
  SocialPlayer player("me", 3);
  player.SetFriends({});
  EXPECT_TRUE(player.AddPendingOutFriend(Somebody("a")));
  player.OnFriendshipRequestReceived(Somebody("b", PlayerPresenceState::Online));
  player.OnFriendshipRequestReceived(Somebody("b"));
  player.OnFriendshipRequestReceived(Somebody("me"));
  EXPECT_EQ(player.GetFriends().size(), 2u);
  EXPECT_EQ(player.PendingFriendRequestsCount, 1);
  EXPECT_EQ(player.ConnectedFriendsCount, 1);

  EXPECT_EQ(Failure([&] { player.AcceptFriend("a"); }), "Invalid friend confirmation status: PendingOut");
  EXPECT_EQ(Failure([&] { player.AcceptFriend("nobody"); }), "Friend doesn't exist");
  player.AcceptFriend("b");
  player.OnFriendshipRequestAccepted({"a", "Ann", PlayerPresenceState::InGame});
  EXPECT_EQ(player.GetFriend("a")->DisplayName, "Ann");
  EXPECT_EQ(player.GetFriend("a")->CurrentConfirmationStatus, Friend::ConfirmationStatus::Confirmed);
  EXPECT_EQ(player.PendingFriendRequestsCount, 0);
  EXPECT_EQ(player.ConnectedFriendsCount, 2);

  EXPECT_TRUE(player.AddPendingOutFriend(Somebody("c")));
  EXPECT_FALSE(player.AddPendingOutFriend(Somebody("d"))) << "the list is full";
  player.OnFriendPresenceStateChanged("a", PlayerPresenceState::Offline);
  player.RemoveFriend("b");
  EXPECT_EQ(player.ConnectedFriendsCount, 0);
  EXPECT_FALSE(SocialPlayer().AddPendingOutFriend(Somebody("a")));
}

TEST(SocialPlayer, CountsAsTheServerDoesUntilTheListIsKnown) {
  SocialPlayer player("me", 3);
  player.ConnectedFriendsCount = 5;
  player.PendingFriendRequestsCount = 2;
  player.OnFriendshipRequestReceived(Somebody("a"));
  player.OnFriendPresenceStateChanged("b", PlayerPresenceState::Online);
  EXPECT_EQ(player.ConnectedFriendsCount, 5);
  EXPECT_EQ(player.PendingFriendRequestsCount, 3);
  player.SetFriends({Somebody("b", PlayerPresenceState::Online)});
  EXPECT_EQ(player.ConnectedFriendsCount, 1);
  EXPECT_EQ(player.PendingFriendRequestsCount, 0);
}

TEST(SocialPlayer, IsBusyWhileAnInvitationIsOpen) {
  SocialPlayer player("me", 3);
  std::string story;
  Owner listener;
  player.PresenceStateChangedEvent.Connect(listener, [&](PlayerPresenceState state) { story += NameOf(state); });
  player.AddInvitation("1");
  player.AddInvitation("2");
  EXPECT_TRUE(player.OnInvitationAccepted("1"));
  EXPECT_EQ(story, "InGame");
  EXPECT_TRUE(player.OnInvitationRefused("2"));
  EXPECT_EQ(story, "InGameOnline");
  EXPECT_FALSE(player.OnInvitationAccepted("2"));
  EXPECT_FALSE(player.OnInvitationRefused("2"));
}
