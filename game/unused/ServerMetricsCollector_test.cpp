#include "game/unused/ServerMetricsCollector.h"

#include "engine/base/Time.h"
#include "engine/testing/Testing.h"
#include "game/base/GameConfig.h"
#include "game/unused/StatsBuffer.h"

TEST(StatsBuffer, KnowsItsNewestSamples) {
  StatsBuffer small(3);
  EXPECT_EQ(small.Percentile(0.5), 0);
  for (int sample : {10, 30, 20}) small.Update(sample);
  EXPECT_EQ(small.Average(), 20);
  EXPECT_EQ(small.Jitter(), 10);
  EXPECT_EQ(small.Percentile(0.25), 15);
  small.Update(50);  // replaces the 10, even though Percentile() has read the samples in between
  EXPECT_EQ(small.Minimum(), 20);
  EXPECT_EQ(small.Maximum(), 50);
  EXPECT_EQ(small.Current(), 50);

  StatsBuffer large(100);
  for (int sample : {40, 10, 30, 20}) large.Update(sample);
  for (auto [share, value] : {std::pair(0.0, 10.0), {0.5, 25.0}, {1.0, 40.0}}) EXPECT_EQ(large.Percentile(share), value);
}

TEST(ServerMetricsCollector, CountsAndWritesAtItsInterval) {
  ServerMetricsCollector::Clear();
  ServerMetricsCollector::Increment("up");
  ServerMetricsCollector::Decrement("down");
  ServerMetricsCollector::Set("up", 7);
  EXPECT_EQ(ServerMetricsCollector::Get("down"), -1);
  EXPECT_EQ(ServerMetricsCollector::Get("never used"), 0);

  ServerMetricsCollector::Update();
  EXPECT_TRUE(LoggedLines().empty());  // the interval is negative
  GameConfig::SERVER_METRICS_LOG_INTERVAL = 10;
  for (double seconds : {0, 5, 6}) {
    Time().real += seconds;
    ServerMetricsCollector::Update();
  }
  GameConfig::Reset();
  EXPECT_EQ(LoggedLines(), std::vector<std::string>(2, "[up] Value:7, Max:7, Min:1\n[down] Value:-1, Max:-1, Min:-1\n"));
  ServerMetricsCollector::Clear();
}
