// Tests players who are connected through the social server of a local world.
#include "game/connectivity/social/SocialServerFriendsService.h"

#include "engine/base/MainLoop.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/NullMatchmakingService.h"
#include "game/connectivity/social/SocialClientService.h"
#include "localworld/TestWorld.h"

namespace {
using Status = Friend::ConfirmationStatus;

/// Waits for what the network sends, while the time stands still.
template <class T> T Get(const Task<T>& task) {
  EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return task.Done(); }, 30));
  return task.Get();
}

struct CountingMatchmaking : NullMatchmakingService {
  std::string searches;
  void StartMatchmaking(std::string, int gameMode, std::string partyPass, int, bool) override {
    searches += std::to_string(gameMode) + ":" + partyPass;
  }
};

/// A player whose events are written down.
struct Person {
  UserData userData;
  CountingMatchmaking matchmaking;
  SocialClientService social;
  SocialServerFriendsService friends;
  std::string story;

  Person(LocalBackend& backend, const std::string& name) : Person(backend, backend.players.Create()) {
    backend.players.Find(userData.PlayerId)->displayName = name;
  }
  Person(LocalBackend& backend, LocalPlayer& player) {
    userData.PlayerId = player.id;
    userData.SessionToken = backend.LogIn(player, {}, true)["SessionTicket"].AsText();
    Injector injector("test");
    injector.Bind(&userData);
    injector.BindAs<IMatchmakingService>(&matchmaking);
    injector.BindAs<ISocialClientService>(&social);
    injector.Inject(friends);
    friends.Initialize();
    friends.OnDisconnectedFromServer.Connect(friends, [this](NetErrorCode code) { story += std::string(NameOf(code)) + " "; });
    friends.OnBattleProposalReceivedEvent.Connect(friends,
                                                  [this](Invitation i) { story += "asked by " + i.SenderPlayerName + " "; });
    friends.OnBattleProposalDeclinedEvent.Connect(friends, [this] { story += "declined "; });
    friends.OnBattleProposalCancelledEvent.Connect(friends, [this] { story += "cancelled "; });
    friends.OnAcceptBattleProposalEvent.Connect(friends, [this] { story += "accepted "; });
    friends.OnFriendAcceptedBattleProposalEvent.Connect(friends, [this] { story += "friend accepted "; });
    friends.OnFriendStateChangedEvent.Connect(
        friends, [this](const std::string&, PlayerPresenceState state) { story += std::string(NameOf(state)) + " "; });
  }
  bool Connect() { return Get(social.Connect(userData.PlayerId, userData.SessionToken)); }
  std::string id() const { return userData.PlayerId; }
  PlayerPresenceState Sees(const Person& other) const { return friends.GetFriend(other.id()).value().PresenceState; }
  void Await(const std::string& told) {
    EXPECT_TRUE(MainLoop::Get().RunUntil([&] { return story == told; }, 10)) << "told: " << story << "\ninstead of: " << told;
    story.clear();
  }
};

struct FriendsTest : testing::Test {
  World frames;
  TestWorld world;
  Person ada{world->backend, "Ada"};
  Person ben{world->backend, "Ben"};
  MainLoop& loop = MainLoop::Get();

  FriendsTest() {
    GameConfig::SOCIAL_SERVER_IP = " 127.0.0.1 ";
    GameConfig::SOCIAL_SERVER_PORT = world->social.port();
    EXPECT_TRUE(ada.Connect());
    EXPECT_TRUE(ben.Connect());
    Get(ada.friends.RequestFriends());
    Get(ben.friends.RequestFriends());
  }
  ~FriendsTest() override { GameConfig::Reset(); }
  bool Until(std::function<bool()> condition) { return loop.RunUntil(condition, 10); }

  void Befriend(Person& asking, Person& asked) {
    Get(asking.friends.RequestAddfriend(asked.id(), "?"));
    EXPECT_TRUE(Until([&] { return asked.friends.PendingFriendRequestsCount() == 1; }));
    Get(asked.friends.AcceptFriendshipRequest(asking.id()));
    EXPECT_TRUE(Until([&] { return asking.friends.ConnectedFriendsCount() == 1; }));
  }
  /// Ada invites Ben, and he gets the invitation.
  Invitation Challenge() {
    Invitation invitation = Get(ada.friends.SendBattleRequest(ben.id())).value();
    EXPECT_TRUE(Until([&] { return ben.friends.PendingIncomingBattleRequest().has_value(); }));
    ada.story.clear();
    ben.story.clear();
    return invitation;
  }
};
}  // namespace

TEST_F(FriendsTest, PeopleBecomeFriendsAndSeeEachOtherComeAndGo) {
  Get(ada.friends.RequestAddfriend(ben.id(), "Ben"));
  EXPECT_EQ(ada.friends.GetFriend(ben.id())->CurrentConfirmationStatus, Status::PendingOut);
  ASSERT_TRUE(Until([&] { return ben.friends.PendingFriendRequestsCount() == 1; }));
  EXPECT_EQ(ben.friends.GetFriends().at(0).DisplayName, "Ada");
  EXPECT_EQ(ben.Sees(ada), PlayerPresenceState::Offline) << "strangers aren't told";

  Get(ben.friends.AcceptFriendshipRequest(ada.id()));
  EXPECT_EQ(ben.Sees(ada), PlayerPresenceState::Online);
  ASSERT_TRUE(Until([&] { return ada.friends.ConnectedFriendsCount() == 1; }));
  EXPECT_EQ(ben.friends.PendingFriendRequestsCount(), 0);

  ben.friends.NotifyInBattle("");
  ada.Await("InGame ");
  ben.friends.NotifyInMenu();
  ada.Await("Online ");
  ben.social.Disconnect();
  ada.Await("Offline ");
  EXPECT_EQ(ada.friends.ConnectedFriendsCount(), 0);
  EXPECT_TRUE(ben.Connect());
  ada.Await("Online ");
  EXPECT_EQ(ben.friends.ConnectedFriendsCount(), 1) << "known before the list is";

  Get(ada.friends.RemoveFriend(ben.id()));
  Get(ben.friends.RequestFriends());
  EXPECT_TRUE(ada.friends.GetFriends().empty());
  EXPECT_TRUE(ben.friends.GetFriends().empty());
}

TEST_F(FriendsTest, BothWhoAskEachOtherAreFriends) {
  Get(ada.friends.RequestAddfriend(ben.id(), "Ben"));
  ASSERT_TRUE(Until([&] { return ben.friends.PendingFriendRequestsCount() == 1; }));
  Get(ben.friends.RequestAddfriend(ada.id(), "Ada"));
  EXPECT_TRUE(Until([&] { return ada.friends.ConnectedFriendsCount() == 1 && ben.friends.ConnectedFriendsCount() == 1; }));
}

TEST_F(FriendsTest, ARefusedFriendshipSaysWhy) {
  EXPECT_THROW(Get(ada.friends.RequestAddfriend("nobody", "?")), std::runtime_error);
  for (size_t i = 0; i < LocalSocialServer::maxFriends; i++)
    world->backend.players.Find(ben.id())->friends.push_back({world->backend.players.Create().id, Status::PendingOut});
  EXPECT_THROW(Get(ada.friends.RequestAddfriend(ben.id(), "Ben")), ReceiverHasMaxFriendsException);
  EXPECT_THROW(Get(ben.friends.RequestAddfriend(ada.id(), "Ada")), SenderHasMaxFriendsException);
  EXPECT_THROW(Get(ada.friends.AcceptFriendshipRequest(ben.id())), std::runtime_error);
}

TEST_F(FriendsTest, AnAcceptedChallengeLeadsBothToOneSearch) {
  Befriend(ada, ben);
  Invitation invitation = Challenge();
  EXPECT_EQ(ben.friends.PendingIncomingBattleRequest()->SenderPlayerName, "Ada");
  EXPECT_TRUE(Get(ben.friends.AcceptChallengeInvitation(invitation)));
  EXPECT_FALSE(ben.friends.PendingIncomingBattleRequest());
  ben.Await("accepted ");
  ada.Await("friend accepted ");
  EXPECT_EQ(ada.matchmaking.searches, "1:" + ada.id());
  EXPECT_EQ(ben.matchmaking.searches, "1:" + ada.id());
  EXPECT_FALSE(Get(ben.friends.AcceptChallengeInvitation(invitation))) << "it is over";
  EXPECT_EQ(ben.matchmaking.searches, "1:" + ada.id());
}

TEST_F(FriendsTest, AChallengeThatComesToNothingIsToldOnce) {
  Befriend(ada, ben);
  EXPECT_FALSE(Get(ada.friends.SendBattleRequest("nobody")));
  struct {
    const char* name;
    std::function<void(const Invitation&)> end;
    const char* toldAda;
    const char* toldBen;
  } cases[] = {
      {"declined", [&](auto& i) { EXPECT_TRUE(Get(ben.friends.DeclineChallengeInvitation(i))); }, "declined Online ",
       "Online declined "},
      {"taken back", [&](auto& i) { EXPECT_TRUE(Get(ada.friends.CancelBattleRequest(i))); }, "Online cancelled ",
       "Online declined "},
      {"unanswered", [&](auto&) { loop.RunFrame(31); }, "declined Online ", "Online declined "},
      {"the friend leaves", [&](auto&) { ben.social.Disconnect(); }, "declined Offline ", "SOCIAL_UNKNOWN "},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    Invitation invitation = Challenge();
    EXPECT_FALSE(Get(ben.friends.SendBattleRequest(ada.id()))) << "both are busy";
    c.end(invitation);
    ada.Await(c.toldAda);
    ben.Await(c.toldBen);
    EXPECT_FALSE(ben.friends.PendingIncomingBattleRequest());
  }
  EXPECT_FALSE(Get(ada.friends.SendBattleRequest(ben.id()))) << "the friend isn't there";
}

TEST_F(FriendsTest, ChallengesNeedABreak) {
  Befriend(ada, ben);
  EXPECT_TRUE(ada.friends.CanSendBattleRequest());
  Get(ada.friends.SendBattleRequest("nobody"));
  EXPECT_FALSE(ada.friends.CanSendBattleRequest());
  loop.RunFrame(1.9);
  EXPECT_FALSE(ada.friends.CanSendBattleRequest());
  loop.RunFrame(0.2);
  EXPECT_TRUE(ada.friends.CanSendBattleRequest());
}

TEST_F(FriendsTest, TheSecondDeviceWins) {
  Befriend(ada, ben);
  ExpectLog("ConnectedFromAnotherDevice");
  Person second(world->backend, *world->backend.players.Find(ada.id()));
  EXPECT_TRUE(second.Connect());
  ada.Await("MULTILOGIN ");
  EXPECT_THROW(Get(ada.friends.RequestFriends()), NotConnectedException);
  Get(second.friends.RequestFriends());
  EXPECT_EQ(second.Sees(ben), PlayerPresenceState::Online);
  EXPECT_EQ(ben.story, "") << "for friends nothing has changed";
}

TEST_F(FriendsTest, TheServerAlsoKeepsNamesTimeAndShop) {
  EXPECT_EQ(Get(ada.social.ChangeDisplayNameAsync("ben")), DisplayNameErrorCodes::NameNotAvailable);
  EXPECT_EQ(Get(ada.social.ChangeDisplayNameAsync("Damned")), DisplayNameErrorCodes::ProfaneDisplayName);
  EXPECT_EQ(Get(ada.social.ChangeDisplayNameAsync("Adele")), DisplayNameErrorCodes::Ok);
  EXPECT_EQ(world->backend.players.Find(ada.id())->displayName, "Adele");
  EXPECT_TRUE(Get(ada.social.ChangeAvatarAsync("3")));
  EXPECT_THROW(Get(ada.social.ChangeSkinAsync("no JSON")), std::runtime_error);
  EXPECT_LT((Get(ada.social.RequestUtcServerTime()) - Clock().Now()).TotalSeconds(), 1);

  ShopResponse shop = Get(ada.social.RequestShopAsync());
  auto& item = dynamic_cast<ShopItem&>(*shop.Shop->Children.at(2)->Children.at(0)->Children.at(0));
  std::string customData = Json::Object({{"Fixed_ItemID", item.ItemId}}).Text();
  std::map<std::string, int>& purse = world->backend.players.Find(ada.id())->currencies;
  purse[item.Currency] = int(item.Price);
  PurchaseShopItemResponse bought = Get(ada.social.PurchaseShopItemAsync(customData));
  EXPECT_TRUE(bought.success);
  EXPECT_EQ(bought.purchaseResultData.grantedItems.at(0).ItemId, item.ItemId);
  EXPECT_EQ(bought.purchaseResultData.currencySpent.at(item.Currency), int(item.Price));
  EXPECT_EQ(purse[item.Currency], 0);
  EXPECT_FALSE(Get(ada.social.PurchaseShopItemAsync(customData)).success);
  EXPECT_THROW(Get(ada.social.PurchaseShopItemAsync(std::string(40'000, 'x'))), WireFailure);
  EXPECT_TRUE(Get(ada.social.ChangeAvatarAsync("4"))) << "the line is as good as before";
}
