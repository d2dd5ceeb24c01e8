// Tests the whole client together with friends, who only have a connection to the social server.
#include "engine/device/App.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/driver/SeenObjects.h"
#include "game/app/ClientTest.h"
#include "game/connectivity/MatchmakerCalls.h"
#include "game/connectivity/social/SocialClient.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/LocalizationManager.h"

namespace {
struct FriendsClientTest : ClientTest {
  /// The device of another player, or a second device of the same player.
  struct Device : SocialClient {
    std::string id, session;
    Device(LocalWorld& world, LocalPlayer& player) : id(player.id) {
      session = world.backend.LogIn(player, {}, false)["SessionTicket"].AsText();
      address = "127.0.0.1";
      port = world.social.port();
    }
    Task<bool> Connect() { return ConnectWithCredentialsAsync(id, session); }
  };
  FriendsClientTest() { MainMenuManager::ClearLoadingProgress(); }
  bool ReachMenu() {
    return FramesUntil([] { return MainMenuManager::DataRetrieved; });
  }
  template <class T> T Get(Task<T> task) {
    EXPECT_TRUE(FramesUntil([&] { return task.Done(); }));
    return task.Get();
  }
  /// Waits until all requests are answered. Otherwise the log would report those that are interrupted.
  void Settle() {
    FramesUntil([this] { return !IsAnswerDue(); });
    Get(Services().Get<IFriendsService>()->RequestFriends());  // when this is answered, all earlier requests are, too
  }
  static Injector& Services() { return ProjectContext::Instance().injector(); }
  LocalPlayer& Me() { return *localWorld->backend.players.Find(Services().Get<UserData>()->PlayerId); }
  /// Creates a player who is a friend.
  LocalPlayer& MakeFriend() {
    LocalPlayer& made = localWorld->backend.players.Create();
    made.displayName = "Ann";
    made.friends.push_back({Me().id, Friend::ConfirmationStatus::Confirmed});
    Me().friends.push_back({made.id, Friend::ConfirmationStatus::Confirmed});
    return made;
  }
  /// The friend invites the player to a battle, who agrees.
  void AgreeToBattle(Device& device) {
    ASSERT_TRUE(Get(device.Connect()));
    ASSERT_TRUE(Get(device.SendChallengeRequestAsync(Me().id)).success);
    ASSERT_TRUE(FramesUntil([&] { return Panel().IsActive(); }));
    Panel().Find("AcceptButton")->Get<Button>()->click();
  }
  Object& Panel() { return *client.world.Named("Proposal", true)->Find("Panel"); }
};
}  // namespace

TEST_F(FriendsClientTest, AChallengeLeadsToABattleRoomAndBack) {
  Start();
  ASSERT_TRUE(ReachMenu());
  LocalPlayer& ann = MakeFriend();
  Device device(*localWorld.operator->(), ann);
  AgreeToBattle(device);

  ClientCreateTicketRequest wish;
  wish.AuthToken = device.session;
  wish.GameMode = 1;
  wish.PartyPass = ann.id;  // both search with the id of the player who has invited
  auto created = Get(MakeApiCall<ClientCreateTicketResponse>("/api/MatchMaker/clientCreateTicket", wish));
  auto search = [&] {
    return Get(MakeApiCall<ClientMatchmakeResponse>("/api/MatchMaker/clientMatchmake", ClientMatchmakeRequest{created->Ticket}));
  };
  EXPECT_TRUE(FramesUntil([&] { return search()->Status != PlayerMatchmakingStatus::WAITING_FOR_PARTY; }));
  EXPECT_EQ(search()->EnemiesPlayerInfo.at(0).PlayerId, Me().id);
  ASSERT_TRUE(Reach(GameStateTag::IN_BATTLE));
  auto isAboveNames = [] {
    std::vector<SeenObject> waiting = SeenObjects("Waiting"), names = SeenObjects("Versus/MyPlate/Name");
    return !waiting.empty() && !names.empty() && waiting[0].pixels.y >= names[0].pixels.top();
  };
  EXPECT_TRUE(FramesUntil(isAboveNames)) << "the words that Ann hasn't come yet cover the trainers' names";
  localWorld->games->EndRooms(true);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  Get(device.GetFriendListAsync());
  EXPECT_TRUE(FramesUntil([&] { return device.player().GetFriend(Me().id)->PresenceState == PlayerPresenceState::Online; }));
}

TEST_F(FriendsClientTest, TheFirstOfTwoDevicesIsToldAndMayTakeTheAccountBack) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Device second(*localWorld.operator->(), Me());
  ExpectLog("ConnectedFromAnotherDevice");
  ExpectLog("ERROR_GameManagerState: OnEnter: NETWORK_ERROR - MULTILOGIN");
  ASSERT_TRUE(Get(second.Connect()));
  ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
  EXPECT_NE(WaitingAlerts().front().text.find("another device"), std::string::npos);
  WaitingAlerts().front().answer.Set(0);
  ASSERT_TRUE(Reach(GameStateTag::IN_MENU));
  ASSERT_TRUE(ReachMenu());
  EXPECT_EQ(second.State(), SocialClient::States::Disconnected);
}

TEST_F(FriendsClientTest, ALineThatBreaksWhileThePhoneSleepsNeedsNoWord) {
  uint64_t line = 0;
  Owner listener;
  localWorld->social.lines().connected.Connect(listener, [&](uint64_t number) { line = number; });
  Start();
  ASSERT_TRUE(ReachMenu());
  Settle();
  for (const char* echo : {"Disconnected from social server", "ERROR_GameManagerState: OnEnter: NETWORK_ERROR"}) ExpectLog(echo);
  App().SetPaused(true);
  localWorld->social.lines().Disconnect(line);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  App().SetPaused(false);
  ASSERT_TRUE(ReachMenu());
  EXPECT_TRUE(WaitingAlerts().empty());
}

TEST_F(FriendsClientTest, AnUnlinkedAccountLeavesItsFriends) {
  Start();
  ASSERT_TRUE(ReachMenu());
  std::string before = Me().id;
  for (const char* line : {"Backend request UnlinkDeviceID", "Error Unlinking Device", "Unlink Device error"}) ExpectLog(line);
  localWorld->backend.faults.Add({.call = "UnlinkAndroidDeviceID", .status = 400, .errorCode = 1000, .error = "InvalidParams"});
  for (bool isRefused : {true, false}) {
    Settle();
    TheGameManager().UnlinkAccountAndRestart();
    if (isRefused) {
      ASSERT_TRUE(FramesUntil([] { return !WaitingAlerts().empty(); }));
      EXPECT_EQ(WaitingAlerts().front().text, GetLocalizedValue("account_not_left")) << "somebody else may have the phone next";
      WaitingAlerts().clear();
    }
    ASSERT_TRUE(Reach(GameStateTag::INIT));
    if (isRefused) ASSERT_TRUE(ReachMenu());
  }
  ASSERT_TRUE(ReachMenu());
  EXPECT_NE(Me().id, before);
  EXPECT_TRUE(WaitingAlerts().empty());
}

TEST_F(FriendsClientTest, TheGamesOwnPlayersAreGladOfWhoeverAsks) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Ref<IFriendsService> friends = Services().Get<IFriendsService>();
  std::string bot = localWorld->backend.players.Bots().begin()->first;
  Get(friends->RequestAddfriend(bot, "Isolde"));
  auto isFriend = [&] {
    std::optional<Friend> known = friends->GetFriend(bot);
    return known && known->CurrentConfirmationStatus == Friend::ConfirmationStatus::Confirmed;
  };
  EXPECT_TRUE(FramesUntil(isFriend));
}

TEST_F(FriendsClientTest, AFriendWhoAgreesTooLateDisturbsNoBattle) {
  Start();
  ASSERT_TRUE(ReachMenu());
  Services().Get<IFriendsService>()->NotifyInBattle("");
  Services().Get<IMatchmakingService>()->StartMatchmaking(Services().Get<UserData>()->SessionToken, 1, "", 0, false);
  ASSERT_TRUE(Reach(GameStateTag::IN_BATTLE));
  auto isFriendAwaited = [&] {
    Services().Get<ISocialClientService>()->ChallengeRequestAcceptedEvent(Invitation{.Id = "7", .SenderPlayerId = Me().id});
    return FramesUntil([] { return !SeenObjects("MatchmakingScreen").empty(); }, 100);
  };
  EXPECT_FALSE(isFriendAwaited());
  localWorld->games->EndRooms(true);
  ASSERT_TRUE(Reach(GameStateTag::INIT));
  ASSERT_TRUE(ReachMenu());
  EXPECT_TRUE(isFriendAwaited()) << "the battle is over";
}

TEST_F(FriendsClientTest, AnAnswerToAFriendThatArrivesLateEndsNoSearch) {
  Start();
  ASSERT_TRUE(ReachMenu());
  LocalPlayer& ann = MakeFriend();
  Device device(*localWorld.operator->(), ann);
  AgreeToBattle(device);
  Services().Get<IFriendsService>()->NotifyInBattle("");  // the player has become impatient
  Services().Get<IMatchmakingService>()->StartMatchmaking(Services().Get<UserData>()->SessionToken, 1, "", 0, false);
  EXPECT_TRUE(Reach(GameStateTag::IN_BATTLE));
}
