// Tests the screens for friends, with a service that does what it is asked.
#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/backend/FacadeService.h"
#include "game/contracts/ScreenModels.h"
#include "game/figures/classes.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/social/Friends_sample.h"
#include "game/ui/social/classes.h"
#include "game/ui/social/counters/UINotificationCounter.h"

namespace {
using enum PlayerPresenceState;
using enum Friend::ConfirmationStatus;

struct SocialScreensTest : testing::Test {
  Client client;
  SampleMenu shown;

  SocialScreensTest() {
    RegisterFigureClasses();
    RegisterSocialClasses();
    UISystem::Init().Forget();
    Frames(3);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  }
  SampleFriends& friends() { return *shown.injector().Get<SampleFriends>(); }
  Object& Open(const std::string& address, std::vector<Friend> people) {
    Object& screen = shown.Show(address);
    friends().friends = std::move(people);
    friends().OnFriendListChangedEvent();
    friends().asked.clear();
    return screen;
  }
  /// Adds a template above the open screen.
  Ref<Object> Add(const char* address) {
    return client.world.Instantiate(Assets().Now<TemplateData>(address), client.world.Named("Popups"),
                                    [&](Object& made) { shown.injector().InjectAllComponents(made); });
  }
  void Press(Object& parent, const char* button) {
    parent.Find(button)->Get<Button>()->click();
    Frames(4);
  }
  /// Gives the texts of the visible toasts, and hides them.
  std::string Toasts() {
    std::string texts;
    for (Toast* toast : client.world.All<Toast>()) texts += toast->object->Below<Label>()->ShownText() + "|";
    Frames(80);
    return texts;
  }
  std::string Rows(Object& screen) {
    std::string rows;
    for (Object* row : screen.Find("Rows")->Children())
      if (row->IsActive()) rows += row->name + ":" + row->Find("Status")->Get<Label>()->ShownText() + " ";
    return rows;
  }
};
}  // namespace

TEST_F(SocialScreensTest, WhoIsThereComesFirst) {
  Object& screen =
      Open("ConfirmedFriendsScreen", {{"a", "Ann", Offline}, {"b", "<b>Ben", Online}, {"c", "Cid", Offline, PendingIn}});
  EXPECT_EQ(Rows(screen), "b:Online a:Offline ");
  Object& ben = *screen.Find("b");
  EXPECT_EQ(ben.Find("Name")->Get<Label>()->ShownText(), "<b>Ben");
  EXPECT_TRUE(ben.Find("Battle")->Get<Button>()->interactable());

  friends().friends[0].PresenceState = InGame;
  friends().OnFriendStateChangedEvent("a", InGame);
  EXPECT_EQ(Rows(screen), "a:In battle b:Online ");
  EXPECT_FALSE(screen.Find("a")->Find("Battle")->Get<Button>()->interactable());
  friends().friends.erase(friends().friends.begin() + 1);
  friends().OnFriendListChangedEvent();
  EXPECT_EQ(Rows(screen), "a:In battle ");
  friends().friends.push_back({"b", "Ben", Offline, PendingOut});
  friends().OnFriendListChangedEvent();
  EXPECT_EQ(screen.Find("b"), &ben) << "the row has waited";
  EXPECT_EQ(Rows(screen), "a:In battle b:Request sent ");
  friends().friends.clear();
  friends().OnFriendListChangedEvent();
  EXPECT_TRUE(screen.Find("Nobody")->IsActive());
}

TEST_F(SocialScreensTest, AnAnswerThatFailsCanBeRepeated) {
  Object& screen = Open("PendingFriendsScreen", {{"c", "Cid", Offline, PendingIn}});
  friends().fails = true;
  Object& row = *screen.Find("c");
  Press(row, "Accept");
  EXPECT_EQ(friends().asked, "befriend c ");
  EXPECT_EQ(Toasts(), "That didn't work. Please try again.|");
  EXPECT_TRUE(row.Find("Reject")->Get<Button>()->interactable());
  friends().fails = false;
  Press(row, "Reject");
  friends().friends.clear();
  Press(row, "Accept");
  friends().friends = {{"c", "Cid", Offline, PendingIn}};  // this player asks again
  friends().OnFriendListChangedEvent();
  EXPECT_TRUE(row.IsActive() && row.Find("Accept")->Get<Button>()->interactable());
  EXPECT_EQ(friends().asked, "befriend c refuse c befriend c ");
  EXPECT_EQ(Toasts(), "");
}

TEST_F(SocialScreensTest, FriendsThatCantBeHadAreAskedForAgain) {
  Object& screen = Open("FriendScreen", {{"c", "Cid", Offline, PendingIn}});
  Frames(3);
  EXPECT_FALSE(screen.Find("Cover")->IsActive());
  EXPECT_EQ(screen.Find("NewRequests")->Find("Count")->Get<Label>()->text(), "1");
  friends().OnDisconnectedFromServer(NetErrorCode::SOCIAL_UNKNOWN);
  EXPECT_TRUE(screen.Find("Waiting")->IsActive());
  friends().fails = true;
  friends().OnConnectedToServer();
  Frames(3);
  EXPECT_TRUE(screen.Find("Failed")->IsActive());
  friends().fails = false;
  Press(screen, "Retry");
  EXPECT_FALSE(screen.Find("Cover")->IsActive());
}

TEST_F(SocialScreensTest, AChallengeEndsInOneWay) {
  auto invited = [&] { return shown.injector().Get<UIFriendPopupModel>()->Friend.PlayerId; };
  struct {
    const char* name;
    std::function<void(Object& popup)> end;
    const char* asked;
    const char* toasts;
  } cases[] = {
      {"taken back", [&](Object& popup) { Press(popup, "Cancel"); }, "cancel ", ""},
      {"declined", [&](Object&) { friends().OnBattleProposalDeclinedEvent({.ReceiverPlayerId = invited()}); }, "",
       "Your friend can't battle right now.|"},
      {"accepted", [&](Object&) { friends().OnFriendAcceptedBattleProposalEvent(); }, "", ""},
      {"left", [&](Object&) { shown.CloseAll().Forget(); }, "cancel ", ""},
      {"left without a connection", [&](Object&) { friends().fails = true, shown.CloseAll().Forget(); }, "cancel ", ""},
  };
  Object& popup = shown.Show("InviteToBattlePopup");
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    shown.popups().OpenPopup("InviteToBattlePopup").Forget();  // the first time it is already open
    Frames(12);
    EXPECT_EQ(std::exchange(friends().asked, ""), "challenge " + invited() + " ");
    friends().OnBattleProposalDeclinedEvent({.ReceiverPlayerId = "the player"});  // another friend's invitation is over
    c.end(popup);
    Frames(12);
    EXPECT_FALSE(popup.Get<Canvas>()->enabled());
    EXPECT_EQ(std::exchange(friends().asked, ""), c.asked);
    EXPECT_EQ(Toasts(), c.toasts);
  }
}

TEST_F(SocialScreensTest, AnInvitationIsToldAndAnsweredOnce) {
  Open("FriendScreen", {});
  Ref<Object> object = Add("BattleProposalPanel");
  Object& panel = *object->Find("Panel");
  Invitation invitation;
  invitation.SenderPlayerId = "a";
  invitation.SenderPlayerName = "Ann";
  auto arrive = [&](const char* id) {
    invitation.Id = id;
    friends().incoming = invitation;
    friends().OnBattleProposalReceivedEvent(invitation);
    friends().asked.clear();
  };
  EXPECT_FALSE(panel.IsActive());
  friends().OnBattleProposalDeclinedEvent({});  // this was an invitation that the player had sent
  EXPECT_EQ(Toasts(), "");

  arrive("1");
  EXPECT_EQ(object->Find("Message")->Get<Label>()->ShownText(), "Ann wants to battle you!");
  panel.Find("DeclineButton")->Get<Button>()->click();
  Press(panel, "DeclineButton");
  EXPECT_EQ(friends().asked, "decline menu ");
  EXPECT_EQ(Toasts(), "");
  EXPECT_FALSE(panel.IsActive());

  arrive("2");
  EXPECT_TRUE(panel.Find("AcceptButton")->Get<Button>()->interactable()) << "after the last answer";
  panel.Find("AcceptButton")->Get<Button>()->click();
  Press(panel, "AcceptButton");
  EXPECT_EQ(friends().asked, "accept ");
  EXPECT_EQ(Toasts(), "");

  arrive("3");
  friends().refuses = true;  // the friend has just cancelled the invitation
  Press(panel, "AcceptButton");
  EXPECT_EQ(Toasts(), "Your friend can't battle right now.|");
  EXPECT_FALSE(panel.IsActive());

  arrive("4");
  friends().incoming.reset();
  friends().OnBattleProposalDeclinedEvent({});
  friends().OnFriendStateChangedEvent("a", Offline);
  EXPECT_EQ(Toasts(), "Your friend can't battle right now.|");
  EXPECT_FALSE(panel.IsActive());
  client.world.Destroy(object);
}

TEST_F(SocialScreensTest, TheWayToTheFriendsShinesWhileAChallengeWaits) {
  Open("FriendScreen", {});
  Template source = ReadTemplate(R"(
UISocialScreenButton Way  m_glowEffect=Glow m_onlinePlayersCounterText=Online m_requestsCounter=Asked m_requestsCounterText=Asked/Count
  Object Glow
  Label Online
  Object Asked
    Label Count
)");
  Ref<Object> way = client.world.Instantiate(source, client.world.Named("Popups"),
                                             [&](Object& made) { shown.injector().InjectAllComponents(made); });
  Invitation invitation{.Id = "1", .SenderPlayerName = "Ann"};
  for (bool refuses : {false, true}) {
    friends().refuses = refuses;
    friends().incoming = invitation;
    friends().OnBattleProposalReceivedEvent(invitation);
    EXPECT_TRUE(way->Find("Glow")->IsActive());
    friends().AcceptChallengeInvitation(invitation).Forget();
    Frames(2);
    friends().NotifyInMenu();  // the friend hasn't joined the battle
    EXPECT_FALSE(way->Find("Glow")->IsActive()) << refuses;
  }
  client.world.Destroy(way);
}

namespace {
/// Answers when the test says so.
struct LateBackend : FacadeService {
  using Player = OnlineAnswer<std::optional<OnlinePlayerInfo>>;
  std::vector<Completion<Player>> asked;
  Task<Player> ClientGetUserAccountInfo(std::string name) override {
    EXPECT_EQ(name, "Ann");
    return asked.emplace_back().task();
  }
};
}  // namespace

TEST_F(SocialScreensTest, WhatWasAskedBeforeIsNothingToTheNextSearch) {
  Owned<LateBackend> backend = Make<LateBackend>();
  shown.injector().BindAs<IOnlineService>(backend.Get());
  Object& popup = shown.Show("AddFriendPopup");
  auto openAnew = [&] {
    shown.CloseAll().Forget();
    Frames(8);
    shown.popups().OpenPopup("AddFriendPopup").Forget();
    Frames(8);
  };
  auto answer = [&] {
    OnlinePlayerInfo ann;
    ann.DisplayName = ann.PlayerId = "Ann";
    backend->asked.back().Set(Succeeded(std::optional(ann)));
    Frames(2);
  };
  auto search = [&] { popup.Find("Search")->Get<InputField>()->ended("Ann "); };  // as a phone completes it
  search();
  openAnew();
  answer();
  EXPECT_FALSE(popup.Find("Result")->IsActive()) << "nobody has asked for her now";

  search();
  answer();
  EXPECT_TRUE(popup.Find("Result")->IsActive());
  friends().frames = 30;
  Press(popup, "Add");
  openAnew();
  search();
  Frames(30);
  EXPECT_EQ(Toasts(), "Your request is on its way!|");
  EXPECT_TRUE(popup.Get<Canvas>()->enabled());
  EXPECT_TRUE(popup.Find("Spinner")->IsActive()) << "the search goes on";
}

TEST(UINotificationCounter, AddsUpItsChannels) {
  RegisterSocialClasses();
  Client client;
  Ref<Object> root =
      client.world.Instantiate(ReadTemplate("Canvas Root\n  UINotificationCounter Badge  notiText=Text\n    Label Text\n"));
  Object& badge = *root->Find("Badge");
  UINotificationCounter& counter = *badge.Get<UINotificationCounter>();
  counter.OnNotificationAmountChanged("news", 3);
  counter.OnNotificationAmountChanged("gifts", 2);
  EXPECT_EQ(badge.Find("Text")->Get<Label>()->text(), "5");
  counter.OnNotificationAmountChanged("news", 0);
  counter.OnNotificationAmountChanged("gifts", -1);
  EXPECT_FALSE(badge.IsActive());
  counter.OnNotificationAmountChanged("gifts", 1);
  EXPECT_TRUE(badge.IsActive());
}
