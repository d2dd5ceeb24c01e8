#include "game/app/console/DebugConsole.h"

#include "engine/base/Format.h"
#include "engine/device/Display.h"
#include "game/app/ClientTest.h"

namespace {
struct Parameters : Owner {
  std::string told;
  void Tell(int whole, float number, std::string text) { told = FormatText("{0} {1} {2}", whole, number, text); }
  void Fail() { throw std::runtime_error("broken"); }
};

/// The game manager has no states, and only shows its console.
struct DebugConsoleTest : ClientTest {
  DebugConsoleTest() {
    GameManager::makeStates = [] { return ClientStateMachine::States(); };
    client.world.Instantiate(ReadTemplate("GameManager GameManager"));
    client.world.Frame(0.1);
    Enable(true);
  }
  void Enable(bool on) { GameConfig::LoadUserConfigToPlayerPrefs(Json::Object({{"EnableConsole", on}})); }
  DebugConsole* console() { return client.world.First<DebugConsole>(); }
};
}  // namespace

TEST_F(DebugConsoleTest, IsThereWhileThePlayersConfigurationSaysSo) {
  ASSERT_TRUE(console());
  Enable(true);
  EXPECT_TRUE(console());
  Enable(false);
  EXPECT_FALSE(console());
}

TEST_F(DebugConsoleTest, ShowsTheNewestLinesOfTheLog) {
  std::thread([] { LogInfo("from elsewhere"); }).join();
  for (int i = 0; i < 300; i++) LogInfo("line {}", i);
  client.world.Frame(0.1);
  std::string shown = client.world.Named("Log", true)->Get<Label>()->text();
  EXPECT_TRUE(shown.ends_with("\nline 299"));
  EXPECT_EQ(shown.find("elsewhere"), shown.npos);
  console()->Toggle();
  client.world.Frame(0.1);
  EXPECT_EQ(client.world.Named("Scroll")->Get<ScrollView>()->position().y, 0) << "the last line is to be seen";
}

TEST_F(DebugConsoleTest, ReadsTheCommandsParameters) {
  Parameters target;
  console()->AddCommand("tell", target, &Parameters::Tell);
  console()->AddCommand("fail", target, &Parameters::Fail);
  console()->Run("TELL 3 0.5 \"two words\"");
  EXPECT_EQ(target.told, "3 0.5 two words");
  for (const char* mistake : {"it takes 3 values", "expected a whole number", "There is no command", "broken"})
    ExpectLog(mistake);
  for (const char* line : {"", "tell 3", "tell x 1 y", "unknown", "fail"}) console()->Run(line);
  EXPECT_EQ(target.told, "3 0.5 two words");
}

TEST_F(DebugConsoleTest, SteersTheGame) {
  console()->Run("vsync -3");
  EXPECT_EQ(LoggedLines().back(), "VSyncCount: 0");
  console()->Run("vsync 9");
  EXPECT_EQ(Display().verticalSync, 4);
  console()->Run("clearDataCache");
  EXPECT_TRUE(LoggedLines().back().starts_with("Deleted"));
  console()->Run("connect abc");
  GameManager& manager = *GameManager::Instance();
  EXPECT_EQ(manager.address + " " + std::to_string(manager.port), "127.0.0.1 7777");
  EXPECT_EQ(manager.machine().MatchmakingTicket, "abc");
  EXPECT_EQ(manager.machine().ArenaId, "");
  manager.StopClient();
}
