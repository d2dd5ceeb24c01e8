#include "game/connectivity/OnlineMatchmakingService.h"

#include <ranges>

#include "engine/base/MainLoop.h"
#include "engine/device/App.h"
#include "engine/testing/Testing.h"
#include "game/backend/FacadeService.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/NullFriendsService.h"
#include "game/data/TestGameData.h"
#include "localworld/TestWorld.h"

namespace {
struct CountingFriends : NullFriendsService {
  int inMenu = 0;
  void NotifyInMenu() override { inMenu++; }
};

struct Sessions : FacadeService {
  std::function<bool()> renew = [] { return false; };
  Task<bool> RenewSession() override { return DoneTask(renew()); }
};

/// A player who is logged in, with a matchmaking service whose events are written down.
struct Searcher {
  CountingFriends friends;
  UserData userData;
  Sessions online;
  OnlineMatchmakingService service;
  std::string story;
  std::optional<ClientMatchmakeResponse> last;

  explicit Searcher(LocalBackend& backend, const std::string& name = "Ada") {
    LocalPlayer& player = backend.players.Create();
    player.displayName = name;
    auto logIn = [this, &backend, &player] {
      userData.SessionToken = backend.LogIn(player, {}, player.inventory.empty())["SessionTicket"].AsText();
    };
    logIn();
    online.renew = [logIn] { return logIn(), true; };
    Injector injector("test");
    injector.BindAs<IFriendsService>(&friends);
    injector.BindAs<IOnlineService>(&online);
    injector.Bind(&userData);
    injector.Inject(service);
    service.OnTicketCreationSuccess.Connect(service, [this] { story += "ticket "; });
    service.OnMatchmakeStateChangeEvent.Connect(service, [this](bool success, std::optional<ClientMatchmakeResponse> report) {
      last = report;
      story += (success ? "" : "failed:") + std::string(report ? NameOf(report->Status) : "none") + " ";
    });
    GameEvents().ConnectionQualityChanged.Connect(
        service, [this](ConnectionQuality, NetErrorCode code) { story += std::string(NameOf(code)) + " "; });
  }
  void Start(std::string partyPass = "", bool ignoreBots = false) {
    service.StartMatchmaking(userData.SessionToken, 1, std::move(partyPass), 0, ignoreBots);
  }
  std::string Story() { return std::exchange(story, ""); }
};

struct MatchmakingTest : testing::Test {
  TestGameData data;  // players with the same level find each other
  TestWorld world;
  Searcher ada{world->backend, "Ada"};
  Searcher ben{world->backend, "Ben"};
  MainLoop& loop = MainLoop::Get();

  MatchmakingTest() {
    GameConfig::MATCHMAKING_SERVICE_ADDRESS = "http://127.0.0.1";
    GameConfig::MATCHMAKING_SERVICE_PORT = world->matchmakerWeb.port();
    world->matchmaker.secondsUntilBot = 3;  // clients ask every two seconds
    loop.RunFrame(1);                       // settings of the last test may still wait to be stored
  }
  ~MatchmakingTest() override { GameConfig::Reset(); }
  /// Gives whether the matchmaker has agreed.
  bool Cancel(Searcher& searcher) { return Get(searcher.service.CancelMatchMake()).Cancelled; }
  template <class T> T Get(const Task<T>& task) {
    EXPECT_TRUE(loop.RunUntil([&] { return task.Done(); }, 30));
    return task.Get();
  }
  void Fault(LocalFault fault) { world->backend.faults.Add(std::move(fault)); }

  /// Waits until the log has so many lines with this text.
  void AwaitLog(const char* text, int count = 1) {
    auto holds = [&](const std::string& line) { return line.find(text) != line.npos; };
    EXPECT_TRUE(loop.RunUntil([&] { return std::ranges::count_if(LoggedLines(), holds) == count; }, 30)) << text;
  }
  /// Waits until each search has ended, or is in the pause before its next request.
  void Settle() {
    auto settled = [&] { return loop.WaitingCount() == size_t(ada.service.IsMatchmaking() + ben.service.IsMatchmaking()); };
    ASSERT_TRUE(loop.RunUntil(settled, 30));
  }
  void Pass(double seconds) {
    loop.RunFrame(seconds);
    Settle();
  }
};
}  // namespace

TEST_F(MatchmakingTest, TwoWhoSearchMeet) {
  ada.Start();
  Settle();
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_MATCH ");
  ben.Start();
  Settle();
  EXPECT_EQ(ben.Story(), "ticket MATCHED ");
  EXPECT_EQ(ben.last->ServerPort, 7777);
  EXPECT_EQ(ben.last->EnemiesPlayerInfo.at(0).DisplayName, "Ada");
  Pass(1.9);
  EXPECT_EQ(ada.Story() + ben.Story(), "");
  Pass(0.1);
  EXPECT_EQ(ada.Story(), "MATCHED ");
  EXPECT_EQ(ben.Story(), "IN_GAME ");
  Pass(2);
  EXPECT_EQ(ada.Story(), "IN_GAME ");

  std::string room = ada.last->RoomUID;
  world->matchmaker.RoomOf(ada.last->Ticket)->isOpen = true;
  ada.Start();
  Settle();
  EXPECT_EQ(ada.last->RoomUID, room) << "nobody is in two battles";
  EXPECT_TRUE(Get(ada.service.ClientValidateRoom(room)).valid);
  world->matchmaker.EndRoom(*world->matchmaker.RoomOf(ada.last->Ticket));
  EXPECT_FALSE(Get(ada.service.ClientValidateRoom(ada.last->RoomUID)).valid);
}

TEST_F(MatchmakingTest, FriendsAwaitEachOther_AndABotComesOnlyToThoseWhoLikeIt) {
  ada.Start("Ada's id");
  ben.Start("", true);
  Settle();
  for (int i = 0; i < 5; i++) Pass(2);
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_PARTY ");
  EXPECT_EQ(ben.Story(), "ticket WAITING_FOR_MATCH ");
  EXPECT_TRUE(Cancel(ben));
  ben.Start();
  for (int i = 0; i < 3; i++) Pass(2);
  EXPECT_EQ(ben.Story(), "ticket WAITING_FOR_MATCH MATCHED ");
  EXPECT_TRUE(ben.last->EnemiesPlayerInfo.at(0).IsBot);
}

TEST_F(MatchmakingTest, NobodyMeetsABeginnerWhomTheGuideAwaits) {
  world->backend.players.FindIf([](auto& player) { return player.displayName == "Ben"; })
      ->SetReadOnlyData("TutorialStep", "BATTLE_ATTACK");
  Fault({.call = "clientMatchmake", .delay = 1});
  ben.Start();
  ASSERT_TRUE(loop.RunUntil([&] { return ben.Story() == "ticket "; }, 30));
  ada.Start();
  ASSERT_TRUE(loop.RunUntil([&] { return ada.last.has_value(); }, 30));
  EXPECT_EQ(ada.last->Status, PlayerMatchmakingStatus::WAITING_FOR_MATCH);
  loop.RunFrame(1);
  Settle();
  EXPECT_EQ(ben.last->Status, PlayerMatchmakingStatus::MATCHED);
}

TEST_F(MatchmakingTest, WarnsOnceOfAnOpenLine) {
  struct {
    const char* address;
    bool isOpen;
  } cases[] = {{"http://127.0.0.1", false}, {"localhost", false}, {"https://10.0.0.7", false}, {"", false},
               {"http://10.0.0.7", true},   {"10.0.0.7", true}};
  ExpectLog("isn't encrypted");
  for (auto& [address, isOpen] : cases) {
    GameConfig::MATCHMAKING_SERVICE_ADDRESS = address;
    Searcher player(world->backend);
    size_t before = LoggedLines().size();
    player.service.Initialize();
    player.service.Initialize();
    auto isWarning = [](const std::string& line) { return line.find("isn't encrypted") != line.npos; };
    EXPECT_EQ(std::ranges::count_if(LoggedLines() | std::views::drop(before), isWarning), isOpen ? 1 : 0) << address;
  }
}

TEST_F(MatchmakingTest, TellsWhatTheMatchmakerReports) {
  struct {
    std::vector<const char*> answers;
    const char* log;
    const char* story;
  } cases[] = {
      {{R"({"status":4})", R"({"Status":4,"InfoMessage":"soon"})", R"({"Status":8})", R"({"Status":6})"},
       nullptr,
       "ticket WAITING_FOR_MATCH JOIN_ERROR IN_GAME "},
      {{"{}", R"({"Status":7,"ErrorMessage":"full","Ticket":"secret"})"},
       "Matchmaker request error: full",
       "ticket EMPTY_RESPONSE failed:ERROR "},
      {{R"({"Status":9,"ErrorMessage":"gone"})"}, "ERROR: gone", "ticket failed:INAVLID_TICKET "},
      {{"null"}, nullptr, "ticket failed:none MATCHMAKER_ERROR "},
      {{R"({"Status":[]})"}, nullptr, "ticket failed:none MATCHMAKER_ERROR "},
      {{"{\"Status"}, nullptr, "ticket failed:none MATCHMAKER_ERROR "},
  };
  ExpectLog("/api/MatchMaker/clientMatchmake - ");
  ExpectLog("Matchmaking server didn't respond");  // an answer that can't be read counts as none
  for (auto& c : cases) {
    if (c.log) ExpectLog(c.log);
    for (const char* answer : c.answers) Fault({.call = "clientMatchmake", .body = answer});
    ada.Start();
    Settle();
    while (ada.service.IsMatchmaking()) Pass(2);
    EXPECT_EQ(ada.Story(), c.story);
  }
  for (const std::string& line : LoggedLines()) EXPECT_EQ(line.find("secret"), line.npos) << "a ticket is a credential";
}

TEST_F(MatchmakingTest, ASearchThatCantBegin) {
  ExpectLog("Already matchmaking");
  ada.Start();
  Settle();
  ada.Start();
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_MATCH failed:ERROR ");
  EXPECT_TRUE(ada.service.IsMatchmaking());

  ExpectLog("SendCreateTicketRequest MM server didn't respond");
  auto renew = std::exchange(ben.online.renew, [] { return false; });
  ben.userData.SessionToken = "old";
  ben.Start();
  Settle();
  EXPECT_EQ(ben.Story(), "MATCHMAKER_ERROR failed:none ") << "nothing happens without a word";
  EXPECT_EQ(ben.userData.SessionToken, "") << "the next start logs in anew";
  ExpectLog("Error creating ticket: closed until 6 pm");
  Fault({.call = "clientCreateTicket", .times = 2, .body = R"({"ErrorMessage":"closed until 6 pm"})"});
  ben.online.renew = renew;
  ben.Start();
  Settle();
  EXPECT_EQ(ben.Story(), "ERROR ") << "a word, and the player stays in the menu";
  EXPECT_EQ(ben.last->ErrorMessage, "closed until 6 pm");

  ExpectLog("/api/MatchMaker/clientCreateTicket - HTTP 503");
  Fault({.call = "clientCreateTicket", .status = 503});
  ben.Start();
  Settle();
  EXPECT_EQ(ben.Story(), "MATCHMAKER_ERROR failed:none ");
}

TEST_F(MatchmakingTest, WhoseSessionHasEndedSearchesInANewOne) {
  Clock().Advance(TimeSpan::Hours(25));
  ada.Start();
  Settle();
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_MATCH ");
  Clock().Reset();
}

TEST_F(MatchmakingTest, ACancelledSearchIsForgotten) {
  ada.Start();
  Settle();
  Fault({.call = "clientCancelMatchmake", .status = 200, .body = R"({"Cancelled":false})"});  // the matchmaker refuses to cancel
  EXPECT_FALSE(Cancel(ada));
  EXPECT_TRUE(ada.service.IsMatchmaking());
  EXPECT_EQ(ada.friends.inMenu, 0);

  Fault({.call = "clientMatchmake", .delay = 1, .body = R"({"Status":6})"});
  loop.RunFrame(2);  // the request has been sent, and its answer will come too late
  ASSERT_TRUE(loop.RunUntil([&] { return loop.WaitingCount() == 1; }, 30));
  EXPECT_TRUE(Cancel(ada));
  EXPECT_EQ(ada.friends.inMenu, 1);
  ada.Start();
  ada.Story();
  ASSERT_TRUE(loop.RunUntil([&] { return ada.story == "ticket "; }, 30));
  for (int i = 0; i < 3; i++) Pass(1);
  AwaitLog("older search");
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_MATCH ");
}

TEST_F(MatchmakingTest, ASearchThatTheMatchmakerDoesNotKnowYetCanBeCancelledAllTheSame) {
  ada.Start();
  Task<ClientCancelMatchmakeResponse> cancelling = ada.service.CancelMatchMake();
  ASSERT_TRUE(cancelling.Done()) << "a silent matchmaker would hold the player for half a minute";
  EXPECT_TRUE(cancelling.Get().Cancelled);
  EXPECT_FALSE(ada.service.IsMatchmaking());
  AwaitLog("is given back");
}

TEST_F(MatchmakingTest, AQuestionThatTheCancellingHasOvertakenIsNoFailure) {
  ada.Start();
  Settle();
  ada.Story();
  Fault({.call = "clientCancelMatchmake", .delay = 3});
  Fault({.call = "clientMatchmake", .body = R"({"Status":9,"ErrorMessage":"the ticket isn't known"})"});
  Task<ClientCancelMatchmakeResponse> cancelling = ada.service.CancelMatchMake();
  ASSERT_TRUE(loop.RunUntil([&] { return loop.WaitingCount() == 2; }, 30));  // the next question and the late answer
  loop.RunFrame(2);
  AwaitLog("has dropped the ticket");
  loop.RunFrame(3);
  EXPECT_TRUE(Get(cancelling).Cancelled);
  EXPECT_EQ(ada.Story(), "");
}

TEST_F(MatchmakingTest, ABattleThatIsOverBeforeTheNextQuestionIsNoFailure) {
  Fault({.call = "clientMatchmake", .body = R"({"Status":5,"ServerAddress":"127.0.0.1","ServerPort":7})"});
  Fault({.call = "clientMatchmake", .body = R"({"Status":9,"ErrorMessage":"gone"})"});
  ada.Start();
  Settle();
  ada.Story();
  Pass(2);
  EXPECT_EQ(ada.Story(), "");
  EXPECT_FALSE(ada.service.IsMatchmaking());
}

TEST_F(MatchmakingTest, AfterABattleTheNextSearchBeginsAtOnce) {
  Fault({.call = "clientMatchmake", .body = R"({"Status":5,"ServerAddress":"127.0.0.1","ServerPort":7})"});
  ada.Start();
  Settle();
  ada.Story();
  ada.Start();
  loop.RunFrame(2);
  AwaitLog("searches for a match", 2);
  Settle();
  EXPECT_EQ(ada.Story(), "ticket WAITING_FOR_MATCH ");
}

TEST_F(MatchmakingTest, ATicketThatComesAfterTheCancellingIsGivenBack) {
  int givenBack = 0;
  for (const char* late : {"clientCreateTicket", "clientCancelMatchmake"}) {
    Fault({.call = late, .delay = 1});
    ada.Start();
    Task<ClientCancelMatchmakeResponse> cancelling = ada.service.CancelMatchMake();
    // The late answer is still at the server.
    ASSERT_TRUE(loop.RunUntil([&] { return loop.WaitingCount() == 1; }, 30)) << late;
    loop.RunFrame(1);
    AwaitLog("is given back", ++givenBack);
    EXPECT_TRUE(cancelling.Get().Cancelled);
    EXPECT_FALSE(ada.service.IsMatchmaking());
    ada.Story();
  }
  AwaitLog("searches no more", 2);
}

TEST_F(MatchmakingTest, AsksWhetherThisVersionMayPlay) {
  EXPECT_EQ(Get(ada.service.CheckClientVersion()).status, ClientCheckVersionStatus::OK);
  Fault({.call = "clientCheckVersion", .body = R"({"Status":2,"maxServerVersion":9})"});
  EXPECT_EQ(Get(ada.service.CheckClientVersion()).status, ClientCheckVersionStatus::OUTDATED);
  GameConfig::MATCHMAKING_SERVICE_ADDRESS = "";
  ExpectLog("/api/matchmaker/clientCheckVersion - ");
  EXPECT_THROW(Get(ada.service.CheckClientVersion()), std::runtime_error);
}
