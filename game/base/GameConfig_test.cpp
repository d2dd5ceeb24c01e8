#include "game/base/GameConfig.h"

#include "engine/device/Prefs.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"

struct GameConfigTest : testing::Test {
  ~GameConfigTest() { GameConfig::Reset(); }
};

TEST_F(GameConfigTest, TheTableServesDefaultsCommandLineAndHelp) {
  EXPECT_EQ(GameConfig::Set("BATTLE_TIMER=0"), "");
  EXPECT_EQ(GameConfig::Set("TOTAL_CHANGE_TIME=2.5"), "");
  EXPECT_EQ(GameConfig::Set("DISABLE_BOTS_ALLOWED=false"), "");
  EXPECT_EQ(GameConfig::Set("MATCHMAKING_SERVICE_ADDRESS=127.0.0.1"), "");
  EXPECT_EQ(GameConfig::Set(R"(REGION_DEFS=[{"RegionCode":"eu","Host":"h","Port":7}])"), "");
  EXPECT_EQ(GameConfig::BATTLE_TIMER, 0);
  EXPECT_EQ(GameConfig::TOTAL_CHANGE_TIME, 2.5f);
  EXPECT_FALSE(GameConfig::DISABLE_BOTS_ALLOWED);
  EXPECT_EQ(GameConfig::MATCHMAKING_SERVICE_ADDRESS, "127.0.0.1");
  ASSERT_EQ(GameConfig::REGION_DEFS.size(), 1u);
  EXPECT_EQ(GameConfig::REGION_DEFS[0].Port, 7);

  EXPECT_EQ(GameConfig::Set("BATTLE_TIMER=soon"), "BATTLE_TIMER: expected a number, not soon");
  EXPECT_EQ(GameConfig::Set("ROOM_MAX_PLAYERS=70000"), "ROOM_MAX_PLAYERS: expected a number, not 70000");
  EXPECT_EQ(GameConfig::Set("NOTHING=1"), "no setting NOTHING=1");
  EXPECT_NE(GameConfig::Help().find("BATTLE_TIMER=1\n"), std::string::npos);
  GameConfig::Reset();
  EXPECT_EQ(GameConfig::BATTLE_TIMER, 1);
  EXPECT_TRUE(GameConfig::REGION_DEFS.empty());
}

TEST_F(GameConfigTest, ThePlayersConfigurationBecomesPreferences) {
  Owner owner;
  int raised = 0;
  GameConfig::UserConfigLoadedToPlayerPrefsEvent.Connect(owner, [&] { raised++; });
  Json config =
      ParseJson(R"({"ShowReportButton":true,"EnableReportMetrics":"TRUE","EnableLogFile":1,"EnableConsole":"True"})").json;
  GameConfig::LoadUserConfigToPlayerPrefs(config);
  EXPECT_EQ(Prefs().GetInt(SHOW_REPORT_BUTTON_KEY), 1);
  EXPECT_EQ(Prefs().GetInt(ENABLE_REPORT_METRICS_KEY), 1);
  EXPECT_EQ(Prefs().GetInt(ENABLE_LOG_FILE_KEY, 7), 0);
  EXPECT_EQ(Prefs().GetText(MIN_LOG_LEVEL_KEY), "Log");
  EXPECT_EQ(GameConfig::ENABLE_CONSOLE, 1);
  GameConfig::LoadUserConfigToPlayerPrefs({});
  EXPECT_EQ(Prefs().GetInt(SHOW_REPORT_BUTTON_KEY), 0);
  EXPECT_EQ(GameConfig::ENABLE_CONSOLE, 0);
  EXPECT_EQ(raised, 2);
}
