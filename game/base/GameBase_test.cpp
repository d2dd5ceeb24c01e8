// Tests the small utilities of game/base.
#include "engine/net/NetTesting.h"
#include "engine/render/Loaders.h"
#include "engine/testing/Testing.h"
#include "game/base/DataUtils.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/ExpiringCache.h"
#include "game/base/ObservableList.h"
#include "game/base/RankIconImagesLoader.h"
#include "game/base/SingleThreadBarrier.h"

TEST(SingleThreadBarrier, CallsBackOnceWithWhetherAllSucceeded) {
  std::string calls;
  SingleThreadBarrier barrier(
      2, [&](bool success) { calls += success ? "yes " : "no "; }, "Test");
  std::vector<int> left;
  Owner owner;
  barrier.NotificationReceived.Connect(owner, [&](int count) { left.push_back(count); });
  for (bool success : {false, true, true}) barrier.NotifyTaskCompletion(success, "same");
  EXPECT_EQ(calls, "no ");
  EXPECT_EQ(left, (std::vector{1, 0, -1}));
}

TEST(DataUtils, RushTimesNicknamesAddressesHashes) {
  struct Case {
    double seconds;
    const char* text;
  } times[] = {{98'400, "1d 3h"}, {7509, "2h 5m"}, {45, "45s"},    {0, "0s"},          {86'400, "1d"},
               {86'700, "1d"},    {3600, "1h"},    {125, "2m 5s"}, {-9000, "-2h 30m"}, {3605, "1h"}};
  for (Case& c : times) EXPECT_EQ(FormatRushTime(TimeSpan::Seconds(c.seconds)), c.text);
  EXPECT_EQ(FormatAmounts(999, 2520), "999 - 2 520");
  EXPECT_EQ(FormatAmounts(1200, 1200), "1 200");
  for (const char* good : {"ab", "a b", "123456789012", "ääääääääääää"}) EXPECT_TRUE(IsAValidNickname(good)) << good;
  for (const char* bad : {"", "a", "1234567890123", " ab", "ab ", "a  b"}) EXPECT_FALSE(IsAValidNickname(bad)) << bad;
  EXPECT_EQ(ParseHostAndPort("host:65535")->port, 65535);
  for (const char* bad : {"host:65536", "host", "::1:80", "host:"}) EXPECT_FALSE(ParseHostAndPort(bad)) << bad;
  EXPECT_EQ(CalculateMD5Hash(""), "D41D8CD98F00B204E9800998ECF8427E");
  EXPECT_EQ(CalculateMD5Hash("é😀"), CalculateMD5Hash("???"));
  ExpectLog("");
  EXPECT_EQ(SafeFormatDescription("{0} of {1}", 1), "FORMAT_ERROR");
}

TEST(RankIconImagesLoader, ShowsACircleForUnknownRanks) {
  RegisterRenderLoaders();
  AddPictures(1);
  auto address = [](int rank, RankIconSize size) { return RankIconImagesLoader::LoadRankSprite(rank, size).address(); };
  EXPECT_EQ(address(18, RankIconSize::SMALL), "Art/RankIcons/Rank_Icons_Small_18");
  EXPECT_EQ(address(0, RankIconSize::BIG), "Art/RankIcons/rank-icon0");
  EXPECT_EQ(address(19, RankIconSize::BIG), "Art/circle");
}

TEST(ObservableList, ReportsEachChangeWithItsPlace) {
  ObservableList<std::string> list({"a", "b", "c"});
  std::string changes;
  Owner owner;
  list.ItemAdded.Connect(owner, [&](const std::string& item, int index) { changes += "+" + item + std::to_string(index); });
  list.ItemRemoved.Connect(owner, [&](const std::string& item, int index) { changes += "-" + item + std::to_string(index); });
  list.OnChanged.Connect(owner, [&] { changes += "."; });
  list.SetValuesFrom({"b", "d", "d"});
  EXPECT_EQ(changes, "-c2.-a0.+d1.");
  changes.clear();
  list.Clear();
  EXPECT_EQ(changes, "-b0.-d1.");
  EXPECT_EQ(list.Count(), 0);
}

TEST(ExpiringCache, ForgetsByAgeAndEvictsTheOldest) {
  Clock().Set(*DateTime::Parse("2026-12-01T10:00:00Z"));
  ExpiringCache<int> cache(2, 5);
  cache.CacheValue("a", 1);
  Clock().Advance(TimeSpan::Minutes(5));
  EXPECT_EQ(cache.GetCachedValue("a"), 1);
  cache.CacheValue("b", 2);
  Clock().Advance(TimeSpan::Seconds(1));
  EXPECT_FALSE(cache.GetCachedValue("a"));
  cache.CacheValue("b", 3);
  cache.CacheValue("c", 4);
  EXPECT_EQ(cache.GetCachedValue("b"), 3);

  DateTimeHelper::SetReferenceTime(Clock().Now() + TimeSpan::Seconds(90));
  Clock().Advance(TimeSpan::Hours(1));
  EXPECT_EQ((DateTimeHelper::UtcNow() - Clock().Now()).TotalSeconds(), 90);
  DateTimeHelper::Reset();
  Clock().Reset();
}
