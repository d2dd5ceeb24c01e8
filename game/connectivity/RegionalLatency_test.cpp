#include "engine/device/Prefs.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/OnlineMatchmakingService.h"
#include "game/connectivity/RegionalLatencyUtility.h"
#include "localworld/matches/EchoServer.h"

TEST(RegionalLatency, IsTheMeanWithoutTheLongest) {
  EXPECT_EQ(RegionalLatencyUtility::LatencyOf({10, 12, 11, 40, 13}), 12);  // 11.5, rounded to the even neighbour
  EXPECT_EQ(RegionalLatencyUtility::LatencyOf({0, 0, 0, 0, 0}), 0);
  EXPECT_EQ(RegionalLatencyUtility::LatencyOf({7}), 7);
}

TEST(RegionalLatency, OnlyRegionsThatAnswerEveryPingCount) {
  EchoServer good;
  EchoServer forgetful([](std::string& echo) {
    if (echo.back() == 4) echo.clear();
  });
  EchoServer strange([](std::string& echo) { echo[0] = 'x'; });
  auto region = [](const char* code, int port) { return RegionDef{code, " 127.0.0.1 ", port}; };
  GameConfig::REGION_DEFS = {region("west", good.port()), region("forgetful", forgetful.port()),
                             RegionDef{"nowhere", "", 7}, region("strange", strange.port()),
                             region("east", good.port()), region("west", good.port())};
  RegionalLatencyUtility::TIMEOUT_MS = 500;
  ExpectLog("Timeout for ping 5 on region forgetful");
  ExpectLog("Timeout for ping 1 on region strange");
  ExpectLog("Region nowhere. Exception triggered");
  std::string regions;
  for (auto& [code, latency] : Await(RegionalLatencyUtility::GetRegionalLatency())) regions += code + " ";
  EXPECT_EQ(regions, "west east ");
  RegionalLatencyUtility::TIMEOUT_MS = 2000;
  GameConfig::Reset();
}

TEST(RegionalLatency, IsMeasuredAgainWhenItIsOldOrDamaged) {
  OnlineMatchmakingService service;
  struct {
    const char* stored;
    const char* lastCheck;
    bool measures;
  } cases[] = {
      {R"({"eu":30,"us":90})", "20240517T09:41:07Z", false}, {R"({"eu":30,"us":90})", "20240517T07:41:07Z", true},
      {R"({"eu":30,"us":90})", "yesterday", true},           {R"({"eu":)", "20240517T09:41:07Z", true},
      {R"({"eu":"near"})", "20240517T09:41:07Z", true},      {"{}", "20240517T09:41:07Z", true},
  };
  DateTimeHelper::Reset();  // other tests may have changed the time
  Clock().Set(*DateTime::Parse("2024-05-19T08:41:07Z"));
  for (auto& c : cases) {
    Prefs().Set("regionalLatency", c.stored);
    Prefs().Set("lastRegionalLatencyCheck", c.lastCheck);
    GameConfig::REGION_DEFS = {};  // without regions nothing can be measured
    Task<> loading = service.GetRegionalLatency();
    if (c.measures)
      EXPECT_THROW(Await(loading), std::runtime_error) << c.stored;
    else
      EXPECT_NO_THROW(Await(loading));
    EXPECT_EQ(Prefs().GetText("regionalLatency"), c.stored);
  }

  EchoServer echo;
  GameConfig::REGION_DEFS = {{"eu", "127.0.0.1", echo.port()}};
  Await(service.GetRegionalLatency());
  GameConfig::REGION_DEFS = {};
  Clock().Advance(TimeSpan::Hours(47));
  Await(service.GetRegionalLatency());
  Clock().Reset();
  GameConfig::Reset();
}
