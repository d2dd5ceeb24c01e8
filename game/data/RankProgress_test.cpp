#include "game/data/RankProgress.h"

#include "engine/testing/Testing.h"

TEST(RankProgress, LeadsFromOneRankToTheNext) {
  struct Case {
    int fame;
    VisualRank rank;
    std::optional<int> next;
    float share;
  };
  for (const Case& c : {Case{0, VisualRank::BRONZE_1, 100, 0}, Case{99, VisualRank::BRONZE_1, 100, 0.99f},
                        Case{100, VisualRank::BRONZE_2, 200, 0}, Case{1250, VisualRank::DIAMOND_2, 1400, 0.25f},
                        Case{3500, VisualRank::SUPERSTAR, {}, 1}, Case{9000, VisualRank::SUPERSTAR, {}, 1}}) {
    RankProgress progress(c.fame);
    EXPECT_EQ(progress.rank, c.rank) << c.fame;
    EXPECT_EQ(progress.next, c.next) << c.fame;
    EXPECT_FLOAT_EQ(progress.share, c.share) << c.fame;
  }
}
