#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"

#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/figures/classes.h"
#include "game/ui/common/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/profile/classes.h"

namespace {
using Players = OnlineAnswer<std::vector<LeaderboardEntry>>;

/// Answers when the test says so.
struct LateRankings : Owner, IRankings {
  std::map<RankingKind, std::vector<Completion<Players>>> asked;
  Task<Players> GetPlayers(RankingKind kind) override { return asked[kind].emplace_back().task(); }
  Task<OnlineAnswer<std::vector<HallOfFameEntry>>> GetHallOfFame() override {
    return DoneTask(Succeeded(std::vector<HallOfFameEntry>()));
  }
};

struct RankingTest : testing::Test {
  Client client;
  LateRankings rankings;
  std::unique_ptr<SampleMenu> menu;
  Object* screen = nullptr;

  RankingTest() {
    SampleMenu::Prepare();
    RegisterFigureClasses();
    RegisterCommonUi();
    RegisterProfileScreens();
    menu = std::make_unique<SampleMenu>();
    menu->injector().BindAs<IRankings>(&rankings);
    screen = &menu->Show("LeaderboardScreen");
  }
  void Answer(RankingKind kind, Players answer) {
    rankings.asked[kind].back().Set(std::move(answer));
    for (int i = 0; i < 3; i++) {
      WaitForWorkers();
      client.world.Frame(0.05);
    }
  }
  static Players Of(const char* name) {
    return Succeeded(std::vector<LeaderboardEntry>{{name, "player1", 0, 900, ""}, {"Other", "player2", 1, 800, ""}});
  }
  /// Gives the names in the list, or of the message that replaces it.
  std::string Shown() {
    for (const char* state : {"Waiting", "Failed", "NoFriends"})
      if (screen->Find(state)->IsActive()) return state;
    return screen->Below<UILeaderboardPlayerEntry>()->object->Find("Name")->Get<Label>()->text();
  }
  void Press(const char* tab) { screen->Find(tab)->Get<Button>()->click(); }
};
}  // namespace

TEST_F(RankingTest, AnAnswerShowsOnlyInItsOwnTab) {
  EXPECT_EQ(Shown(), "Waiting");
  Press("Friends");
  Answer(RankingKind::Global, Of("Star"));
  EXPECT_EQ(Shown(), "Waiting") << "the friends are still on their way";
  Answer(RankingKind::Friends, Of("Friend"));
  EXPECT_EQ(Shown(), "Friend");
  Press("World");
  EXPECT_EQ(Shown(), "Star");
  EXPECT_EQ(rankings.asked[RankingKind::Global].size(), 1u) << "nobody asks twice";
}

TEST_F(RankingTest, AFailureLeavesAWayToTryAgain) {
  ExpectLog("Error retrieving leader board");
  Answer(RankingKind::Global, {});
  EXPECT_EQ(Shown(), "Failed");
  screen->Find("First")->Find("Step")->Get<Button>()->click();  // nobody stands there, so this leads nowhere
  auto retry = [&] { screen->Find("Failed")->Find("Way")->Get<Button>()->click(); };
  retry();
  EXPECT_EQ(Shown(), "Waiting");
  Answer(RankingKind::Global, Succeeded(std::vector<LeaderboardEntry>()));
  EXPECT_EQ(Shown(), "Failed") << "the player would stand in it";
  retry();
  Players odd = Of("Star");
  odd.result[0].Position = -1;
  Answer(RankingKind::Global, odd);
  EXPECT_EQ(Shown(), "Star");
}

TEST_F(RankingTest, AnotherNameIsSeenThereToo) {
  Answer(RankingKind::Global, Of("Star"));
  menu->CloseAll().Forget();
  menu->Show("LeaderboardScreen");
  EXPECT_EQ(Shown(), "Star");
  menu->CloseAll().Forget();
  menu->injector().Get<UserData>()->SetDisplayName("Anna");
  menu->Show("LeaderboardScreen");
  EXPECT_EQ(Shown(), "Waiting");
}
