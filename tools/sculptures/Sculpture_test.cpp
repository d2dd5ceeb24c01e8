#include <algorithm>
#include <map>

#include "engine/render/world/MeshFile.h"
#include "engine/testing/Testing.h"
#include "tools/sculptures/SculptureText.h"

namespace {
constexpr const char* arm = R"(
sculpture Arm
  bone Shoulder  at=0,1,0
    bone Elbow  at=0,0.5,0
  form  color=#808080 area=2
    tube  path=[0,1,0 0,0.5,0 0,0,0] radius=[0.1] bones=[Shoulder Elbow]
    box  at=0,0.6,0 size=1,0.02,1 cut=yes
    division 5  at=0,0,0 size=1,1,1
)";

/// Each edge lies between two triangles.
bool IsClosed(const Mesh& mesh) {
  std::map<std::pair<uint32_t, uint32_t>, int> edges;
  for (size_t i = 0; i < mesh.indices.size(); i++) {
    uint32_t from = mesh.indices[i], to = mesh.indices[i % 3 == 2 ? i - 2 : i + 1];
    edges[std::minmax(from, to)]++;
  }
  return std::ranges::all_of(edges, [](auto& edge) { return edge.second == 2; });
}
}  // namespace

TEST(Sculpture, KeepsItsShapeWithFewTriangles) {
  std::shared_ptr<Mesh> mesh = ReadSculpture(arm, "Arm");
  EXPECT_TRUE(IsClosed(*mesh));
  EXPECT_LT(mesh->indices.size() / 3, 2500u);  // about 9,000 before they are joined
  int hidden = 0, bent = 0;
  for (const Mesh::Corner& corner : mesh->corners) {
    float across = glm::length(Vec2(corner.place.x, corner.place.z));
    EXPECT_LT(across, 0.102f);
    hidden += corner.extra.y == 5 * 16 + 2 * 2;
    bent += corner.bones[0] != corner.bones[1] && corner.weights[1] > 100;
  }
  EXPECT_GT(hidden, 50);
  EXPECT_GT(bent, 5);

  Mesh read = ReadMeshFile(WriteMeshFile(*mesh));
  EXPECT_EQ(read.indices, mesh->indices);
  EXPECT_EQ(read.bones[1].name, "Elbow");
  EXPECT_EQ(read.corners.size(), mesh->corners.size());
  EXPECT_THROW(ReadMeshFile(WriteMeshFile(*mesh).substr(0, 1000)), std::runtime_error);
}

TEST(Sculpture, KeepsSharpEdgesSharp) {
  const char* wedge =
      "sculpture Wedge\n  form\n    box  at=0,0,0 size=1,1,1 turn=0,0,30 round=0\n    box  at=0.5,0,0 size=1,3,3 cut=yes "
      "soft=0\n";
  float left = 0, high = 0;
  std::shared_ptr<Mesh> mesh = ReadSculpture(wedge, "Wedge");
  for (const Mesh::Corner& corner : mesh->corners) {
    left = std::min(left, corner.place.x);
    high = std::max(high, corner.place.y);
    EXPECT_LT(corner.place.x, 0.001f);
  }
  EXPECT_NEAR(left, -0.683f, 0.002f);
  EXPECT_NEAR(high, 0.577f, 0.002f);
}

TEST(Sculpture, TellsItsMistakes) {
  try {
    ReadSculpture("sculpture Arm\n  form\n    tube  path=[0,0,0]\n    cone  bones=[Tail]\n", "Arm");
    ADD_FAILURE();
  } catch (const std::exception& mistakes) {
    for (const char* part : {":3: a tube needs a path", ":4: cone: expected", ":4: no bone Tail"})
      EXPECT_NE(std::string(mistakes.what()).find(part), std::string::npos) << mistakes.what();
  }
}
