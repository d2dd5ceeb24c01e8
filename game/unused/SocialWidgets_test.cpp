#include "game/unused/SocialWidgets.h"

#include "game/ui/social/Friends_sample.h"
#include "game/unused/UnusedTest.h"

TEST_F(UnusedTest, FriendsRequestsAreCountedAndTheirLatestChallengeIsAnsweredOnce) {
  SampleFriends friends;
  Injector injector("test");
  injector.BindAs<IFriendsService>(&friends);
  root = world.Instantiate(ReadTemplate(R"(Canvas Root
  UIFloatingCounter Badge  m_counterText=Count
    Label Count
  UISocialNotification Notification  BattleInvitePanel=Panel
    Object Panel
      Label Message
      Button AcceptButton
      Button DeclineButton
)"),
                           nullptr, [&](Object& made) { injector.InjectAllComponents(made); });
  EXPECT_FALSE(At("Badge").IsActive());
  friends.friends = {{.CurrentConfirmationStatus = Friend::ConfirmationStatus::PendingIn}};
  friends.OnFriendListChangedEvent();
  EXPECT_TRUE(At("Badge").IsActive());
  EXPECT_EQ(At("Count").Get<Label>()->text(), "1");

  Invitation ann{.Id = "1", .SenderPlayerName = "Ann"}, ben{.Id = "2", .SenderPlayerName = "<b>Ben"};
  friends.OnBattleProposalReceivedEvent(ann);
  At("AcceptButton").Get<Button>()->click();
  friends.OnBattleProposalReceivedEvent(ben);
  Frames(4);
  EXPECT_TRUE(At("Panel").IsActive()) << "the answer was for another one";
  EXPECT_EQ(At("Message").Get<Label>()->ShownText(), "<b>Ben wants to battle you!");
  At("DeclineButton").Get<Button>()->click();
  Frames(4);
  EXPECT_EQ(friends.asked, "accept decline ");
  EXPECT_FALSE(At("Panel").IsActive());
  At("Notification").SetActive(false);
  friends.OnBattleProposalReceivedEvent(ann);
  EXPECT_FALSE(At("Panel").IsActive());
}
