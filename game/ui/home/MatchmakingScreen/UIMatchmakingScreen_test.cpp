#include "game/ui/home/MatchmakingScreen/UIMatchmakingScreen.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/figures/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/home/MatchmakingScreen/Matchmaking_sample.h"
#include "game/ui/home/classes.h"

namespace {
using Report = ClientMatchmakeResponse;
using Status = PlayerMatchmakingStatus;

/// The tests decide how the search goes on.
struct MatchmakingScreenTest : testing::Test {
  Client client;
  std::unique_ptr<SampleMenu> menu;

  MatchmakingScreenTest() {
    SampleMenu::Prepare();
    static bool isRegistered = false;
    if (!std::exchange(isRegistered, true)) RegisterFigureClasses(), RegisterHomeClasses();
    menu = std::make_unique<SampleMenu>();
    menu->Show("MatchmakingScreen");
    arena().mayLoad = arena().mayShow = false;
  }
  SampleMatchmaking& service() { return *menu->injector().Get<SampleMatchmaking>(); }
  ArenaAdmission& arena() { return *menu->injector().Get<ArenaAdmission>(); }
  Object* screen() { return client.world.Named("MatchmakingScreen"); }
  bool IsShown(const char* name) { return screen() && screen()->Find(name)->IsActive(); }
  void Tell(Status status, std::vector<PlayerInfoForClient> enemies = {}) {
    Report report;
    report.Status = status;
    report.EnemiesPlayerInfo = std::move(enemies);
    service().OnMatchmakeStateChangeEvent(true, report);
  }
  void SearchAnew(UIMatchmakingScreenModel::MatchType type = {}) {
    menu->CloseAll().Forget();
    Pass(4);  // by then the sample has found an opponent
    menu->injector().Get<UIMatchmakingScreenModel>()->TypeOfMatch = type;
    menu->popups().OpenPopup("MatchmakingScreen").Forget();
    Pass(1);
  }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) WaitForWorkers(), client.world.Frame(0.05);
  }
};
}  // namespace

TEST_F(MatchmakingScreenTest, ShowsTheOpponentBeforeTheArenaMayCome) {
  service().OnTicketCreationSuccess();
  EXPECT_TRUE(IsShown("Cancel"));
  Tell(Status::WAITING_FOR_MATCH);
  EXPECT_FALSE(arena().mayLoad);
  Tell(Status::MATCHED, {{.DisplayName = "<b>Mira</b>", .PlayerId = "m", .skin = {}, .outfit = {}, .Fame = 1310, .IsBot = true}});
  EXPECT_FALSE(IsShown("Cancel"));
  for (int i = 0; i < 100 && !arena().mayLoad; i++) Pass(0.05);
  ASSERT_TRUE(arena().mayLoad);
  EXPECT_FALSE(arena().mayShow);
  Object& theirs = *screen()->Find("TheirSide");
  EXPECT_EQ(theirs.Find("Name")->Get<Label>()->ShownText(), "<b>Mira</b>");
  EXPECT_EQ(theirs.Find("Fame")->Get<Label>()->text(), "1 310");
  EXPECT_TRUE(theirs.Find("Trainer")->Get<RawImage>()->enabled());
  EXPECT_FALSE(IsShown("Search"));
  Pass(2);
  EXPECT_TRUE(arena().mayShow);
}

TEST_F(MatchmakingScreenTest, ALessonHasTheGuideAndNoWayBack) {
  menu->Show("TutorialMatchmakingScreen");
  service().OnTicketCreationSuccess();
  Object& lesson = *client.world.Named("TutorialMatchmakingScreen");
  EXPECT_FALSE(lesson.Find("Cancel")->IsActive());
  Tell(Status::MATCHED, {{.DisplayName = "Ash", .PlayerId = "bot", .skin = {}, .outfit = {}, .Fame = 0, .IsBot = true}});
  Pass(3);
  EXPECT_EQ(lesson.Find("TheirSide")->Find("Name")->Get<Label>()->text(), "Zazeda");
  EXPECT_FALSE(lesson.Find("TheirSide")->Find("Plate")->IsActive());
  EXPECT_TRUE(arena().mayLoad && arena().mayShow);
}

TEST_F(MatchmakingScreenTest, AMatchWithoutAnOpponentStillLeadsToTheArena) {
  ExpectLog("we were expecting enemy's data");
  Tell(Status::MATCHED);
  Pass(2);
  EXPECT_TRUE(arena().mayLoad && arena().mayShow);
}

TEST_F(MatchmakingScreenTest, EveryFailureClosesItAndHoldsNoBattleBack) {
  for (Status status : {Status::ERROR, Status::JOIN_ERROR, Status::INAVLID_TICKET, Status::EMPTY_RESPONSE}) {
    if (!screen()) menu->Show("MatchmakingScreen");
    arena().mayLoad = arena().mayShow = false;
    service().dropped = 0;
    status == Status::EMPTY_RESPONSE ? service().OnMatchmakeStateChangeEvent(false, {}) : Tell(status);
    Pass(0.05);
    EXPECT_FALSE(screen()) << NameOf(status);
    EXPECT_TRUE(arena().mayLoad && arena().mayShow) << NameOf(status);
    EXPECT_EQ(service().dropped, 1) << "or the next search would be refused";
  }
}

TEST_F(MatchmakingScreenTest, WhoWaitsLongMayCancelEvenWithoutATicket) {
  SearchAnew();
  Pass(13);
  EXPECT_FALSE(IsShown("Cancel"));
  Pass(2);
  EXPECT_TRUE(IsShown("Cancel"));
  auto find = [this] { Tell(Status::MATCHED); };
  auto cancelInVain = [this] {
    service().OnTicketCreationSuccess();
    service().cancelAnswer = {{false}};
    screen()->Find("Cancel")->Get<Button>()->click();
  };
  ExpectLog("we were expecting enemy's data");
  for (const std::function<void()>& end : {std::function<void()>(find), std::function<void()>(cancelInVain)}) {
    SearchAnew();
    end();
    Pass(16);
    EXPECT_FALSE(IsShown("Cancel"));
  }
}

TEST_F(MatchmakingScreenTest, AFriendIsAwaitedForHalfAMinute) {
  SearchAnew(UIMatchmakingScreenModel::MatchType::Friendly);
  EXPECT_TRUE(IsShown("Warning"));
  Tell(Status::WAITING_FOR_PARTY);
  Pass(28);
  EXPECT_TRUE(screen());
  Pass(3);
  EXPECT_FALSE(screen());
}

TEST_F(MatchmakingScreenTest, CancellingEndsWithTheMatchmakersAnswer) {
  struct Case {
    std::optional<ClientCancelMatchmakeResponse> answer;
    bool staysOpen, canTryAgain;
  };
  for (const Case& c : {Case{{}, true, true}, {{{false}}, true, false}, {{{true}}, false, false}}) {
    service().OnTicketCreationSuccess();
    service().cancelAnswer = c.answer;
    client.input.KeyDown({KeyCode::Escape});  // the phone's "back" does the same as the button
    client.input.KeyUp(KeyCode::Escape);
    Pass(0.05);
    EXPECT_EQ(screen() != nullptr, c.staysOpen);
    EXPECT_EQ(IsShown("Cancel"), c.canTryAgain);
  }
}
