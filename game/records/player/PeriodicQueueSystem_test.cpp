#include "game/records/player/PeriodicQueueSystem.h"

#include "engine/testing/Testing.h"

namespace {
struct PeriodicQueueTest : testing::Test {
  DateTime start = *DateTime::Parse("2026-05-01T00:00:00Z");
  std::shared_ptr<PeriodicQueueData<int>> data = std::make_shared<PeriodicQueueData<int>>();
  PeriodicQueueSystem<int> queue{data, {3, TimeSpan::Hours(4)}};
  PeriodicQueueTest() {
    data->Entries = {1};
    data->LastEnqueueTimestamp = start;
  }
  DateTime At(double hour) const { return start + TimeSpan::Hours(hour); }
};
}  // namespace

TEST_F(PeriodicQueueTest, FillsUpOnceAPeriodAndThenCountsNoTime) {
  EXPECT_EQ(queue.GetFullQueueDate(), At(8));
  struct {
    double hour;
    size_t count;
    double last;
  } steps[] = {{4, 1, 0}, {5, 2, 4}, {5, 2, 4}, {20, 3, 8}, {2000, 3, 8}};
  for (auto& step : steps) {
    queue.AutoUpdateTo(2, At(step.hour));
    EXPECT_EQ(data->Entries.size(), step.count) << step.hour;
    EXPECT_EQ(data->LastEnqueueTimestamp, At(step.last)) << step.hour;
  }
  EXPECT_EQ(queue.GetFullQueueDate(), At(8));
  EXPECT_EQ(queue.DequeueEntry(At(11)), 1);  // taking an entry doesn't restart the present period
  EXPECT_EQ(queue.GetNextEnqueueDate(), At(12));
}

TEST_F(PeriodicQueueTest, TakingFromAFullOneStartsTheNextPeriod) {
  queue.AutoUpdateTo(2, At(20));
  queue.DequeueEntry(At(20));
  EXPECT_EQ(queue.GetNextEnqueueDate(), At(24));
  queue.DequeueEntry(At(21));
  EXPECT_EQ(queue.GetNextEnqueueDate(), At(24));
  queue.DequeueEntry(At(21));
  EXPECT_THROW(queue.DequeueEntry(At(21)), NoEntries);
  EXPECT_THROW((PeriodicQueueSystem<int>(nullptr, {})), NoData);
}

TEST_F(PeriodicQueueTest, AQueueThatNeverBeganIsFullAtOnce) {
  *data = {};
  queue.AutoUpdateTo(2, start);
  EXPECT_EQ(queue.Count(), 3u);
  PeriodicQueueSystem<int> still(data, {5, TimeSpan()});
  still.AutoUpdateTo(2, start);
  EXPECT_EQ(still.Count(), 3u);
}
