#include "game/unused/LinesAndPlanes.h"

#include "engine/testing/Testing.h"

TEST(LinesAndPlanes, Meet) {
  EXPECT_EQ(LinePlaneIntersection({1, 5, 0}, {0, -2, 0}, {0, 1, 0}, {9, 1, 9}), Vec3(1, 1, 0)) << "however long the line is";
  EXPECT_FALSE(LinePlaneIntersection({1, 5, 0}, {1, 0, 0}, {0, 1, 0}, {0, 0, 0})) << "it runs beside the plane";
  EXPECT_TRUE(IsBetween(5, 10, 0));
  EXPECT_FALSE(IsBetween(0, 0, 10));
}
