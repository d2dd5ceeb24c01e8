#include "game/figures/trainer/Rounding.h"

#include <set>

#include "engine/testing/Testing.h"

namespace {
/// An icosahedron: twenty triangles that touch a ball with their corners.
Mesh RoughBall() {
  Mesh mesh;
  for (float x : {-1.f, 1.f})
    for (float y : {-1.618f, 1.618f})
      for (Vec3 place : {Vec3(0, x, y), Vec3(x, y, 0), Vec3(y, 0, x)})
        mesh.corners.push_back({.place = glm::normalize(place), .normal = glm::normalize(place)});
  auto place = [&](uint32_t i) { return mesh.corners[i].place; };
  auto isEdge = [&](uint32_t a, uint32_t b) { return a != b && glm::distance(place(a), place(b)) < 1.1f; };
  for (uint32_t a = 0; a < 12; a++)
    for (uint32_t b = a + 1; b < 12; b++)
      for (uint32_t c = a + 1; c < 12; c++)
        if (isEdge(a, b) && isEdge(b, c) && isEdge(c, a) && glm::dot(glm::cross(place(b), place(c)), place(a)) > 0)
          mesh.indices.insert(mesh.indices.end(), {a, b, c});
  return mesh;
}
}  // namespace

TEST(Rounding, FillsTheOutlineOfABall) {
  Mesh ball = RoughBall();
  ASSERT_EQ(ball.indices.size(), 3 * 20u);
  ball.corners[0].bones[0] = 1;  // this corner is at a joint, where nothing may change
  Round(ball);
  EXPECT_EQ(ball.corners.size(), 12 + 30 - 5u);
  for (size_t i = 12; i < ball.corners.size(); i++) EXPECT_NEAR(glm::length(ball.corners[i].place), 0.98f, 0.02f);
  std::set<std::pair<uint32_t, uint32_t>> edges;
  for (size_t i = 0; i < ball.indices.size(); i++) edges.emplace(ball.indices[i], ball.indices[i % 3 == 2 ? i - 2 : i + 1]);
  EXPECT_EQ(edges.size(), ball.indices.size());
  for (auto [from, to] : edges) EXPECT_TRUE(edges.contains({to, from})) << "a hole, or a triangle that was turned over";
}
