#include "game/testscenes/matchmaking/MatchmakingUITestInstaller.h"

#include "engine/base/Threads.h"
#include "engine/input/Input.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "game/figures/classes.h"
#include "game/testscenes/classes.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/home/classes.h"

namespace {
struct SearchByKeysTest : testing::Test {
  Client client;

  static void SetUpTestSuite() {
    SampleMenu::Prepare();
    RegisterFigureClasses();
    RegisterHomeClasses();
    RegisterTestScenes();
  }
  void Pass(double seconds) {
    for (double passed = 0; passed < seconds; passed += 0.05) WaitForWorkers(), client.world.Frame(0.05);
  }
  void Open(const char* scene) {
    client.world.Instantiate(Assets().Now<TemplateData>(scene));
    Pass(5);
  }
  void Press(int digit) {
    KeyCode key = digit == 0 ? KeyCode::Keypad0 : KeyCode(int(KeyCode::Keypad1) + digit - 1);
    TheInput().KeyDown({key});
    TheInput().KeyUp(key);
    Pass(2);
  }
  Object* screen() { return client.world.Named("MatchmakingScreen"); }
  std::string Opponent() { return screen()->Find("TheirSide")->Find("Name")->Get<Label>()->text(); }
};
}  // namespace

TEST_F(SearchByKeysTest, GoesFromTheFirstReportToTheOpponent) {
  Open("scenes/Matchmaking");
  EXPECT_FALSE(screen());
  Press(0);
  ASSERT_TRUE(screen());
  Press(1);
  EXPECT_FALSE(screen()->Find("Cancel")->IsActive());
  Press(2);
  EXPECT_TRUE(screen()->Find("Cancel")->IsActive());
  Press(3);
  EXPECT_TRUE(Opponent().ends_with("_FakeEnemy")) << Opponent();
  Press(4);
  EXPECT_FALSE(screen());
}

TEST_F(SearchByKeysTest, MeetsTheGuideInTheTutorial) {
  Open("scenes/MatchmakingInTutorial");
  Press(0);
  ASSERT_TRUE(screen());
  Press(2);
  EXPECT_FALSE(screen()->Find("Cancel")->IsActive());
  Press(3);
  EXPECT_EQ(Opponent(), "Zazeda");
}
