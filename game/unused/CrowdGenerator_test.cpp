#include "game/unused/CrowdGenerator.h"

#include "engine/render/world/MeshRenderer.h"
#include "game/unused/UnusedTest.h"

namespace {
struct Crowd : UnusedTest {};
}  // namespace

TEST_F(Crowd, FillsABoxWithTheFarthestFirst) {
  Ref<Object> crowd =
      Make("Object Stand\n  + CrowdGenerator  center=0,3,0 size=3,1,2 SortTransform=Eye\n  Object Eye  pos=-9,0,-9");
  const std::vector<Vec3>& points = crowd->Get<CrowdGenerator>()->points();
  ASSERT_EQ(points.size(), 6u);
  EXPECT_EQ(points.front(), Vec3(0.5f, 0, 0));
  EXPECT_EQ(points.back(), Vec3(-1.5f, 0, -1));

  const Mesh& mesh = *crowd->Get<MeshRenderer>()->mesh;
  EXPECT_EQ(mesh.corners.size(), 24u);
  EXPECT_EQ(mesh.corners[7].place, points[1]);
  EXPECT_EQ(mesh.corners[7].uv, Vec2(1, 1));
  EXPECT_EQ(mesh.corners[7].extra, Vec2(0, 1));
  EXPECT_EQ(std::vector<uint32_t>(mesh.indices.begin() + 6, mesh.indices.begin() + 12),
            (std::vector<uint32_t>{4, 6, 5, 6, 7, 5}));
}
