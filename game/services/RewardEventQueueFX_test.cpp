#include "game/services/RewardEventQueueFX.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
struct RewardQueueTest : testing::Test, Owner, IRewardFxProcessor, IRewardQueueListener {
  using enum PlayerDataChangedEvent::DataType;
  World world;
  RewardEventQueueFX queue;
  std::string story;

  RewardQueueTest() {
    queue.SetRewardEventListener(this);
    queue.RegisterProcessor(GEMS, this);
    queue.RegisterProcessor(RAINBOW_STONES, this);
  }
  void Process(const PlayerDataChangedEvent& event) override {
    queue.Text += std::to_string(event.changedAmount) + ";";
    story += std::to_string(event.prevValue) + "+" + std::to_string(event.changedAmount) + " ";
  }
  void OnBeforeProcessing() override { story += "begin "; }
  void OnAfterProcessing(Vec3 lastRewardPos) override { story += fmt::format("end at {}: {}", lastRewardPos.x, queue.Text); }
  std::string Run() {
    story.clear();
    queue.ProcessPendingPlayerDataEvents();
    EXPECT_EQ(queue.Text, "");
    return story;
  }
};
}  // namespace

TEST_F(RewardQueueTest, PlaysTheNewestFirstAndLeavesOutNothings) {
  EXPECT_EQ(Run(), "begin end at 0: ");
  queue.PushEvent({.type = GEMS, .prevValue = 10, .changedAmount = 5, .position = {1, 0, 0}});
  queue.PushEvent({.type = GOLD});
  queue.PushEvent({.type = RAINBOW_STONES, .changedAmount = 3, .position = {2, 0, 0}});
  EXPECT_EQ(Run(), "begin 0+3 10+5 end at 1: 3;5;");
}

TEST_F(RewardQueueTest, AnEventWithoutProcessorWaitsForOne) {
  queue.PushEvent({.type = GEMS, .changedAmount = 5});
  queue.PushEvent({.type = GOLD, .changedAmount = 7});
  EXPECT_EQ(Run(), "begin 0+5 end at 0: 5;");
  EXPECT_EQ(queue.Pending(GOLD), 7);
  queue.RegisterProcessor(GOLD, this);
  EXPECT_EQ(Run(), "begin 0+7 end at 0: 7;");
}

TEST_F(RewardQueueTest, RewardsOfABattleStartAtTheMenusWayIntoBattle) {
  auto run = [&] {
    queue.PushEvent({.type = GEMS, .changedAmount = 5, .position = {9, 0, 0}, .fromBattle = true});
    return Run();
  };
  EXPECT_EQ(run(), "begin 0+5 end at 0: 5;");
  for (float x : {3.f, 4.f}) {
    Ref<Object> panel = world.Create("BattleButtonPanel");
    panel->transform.SetPosition({x, 0, 0});
    EXPECT_EQ(run(), fmt::format("begin 0+5 end at {}: 5;", x));
    world.Destroy(panel);
  }
}
