#include "game/unused/CrowdGenerator.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/render/world/MeshRenderer.h"

void CrowdGenerator::PlacePoints() {
  m_points.clear();
  Vec3 low = center - size / 2.f, high = center + size / 2.f;
  Vec3 step = glm::max(spacing, Vec3(0.01f));
  for (float z = low.z; z < high.z; z += step.z)
    for (float x = low.x; x < high.x; x += step.x) m_points.push_back(Vec3(x, 0, z) + randomness * Random().InSphere());
}

void CrowdGenerator::SortPoints() {
  if (!SortTransform) return;
  Vec3 from = object->transform.ToLocal(SortTransform->transform.position());
  auto distance = [from](Vec3 point) { return glm::dot(point - from, point - from); };
  std::ranges::sort(m_points, std::greater(), distance);
}

void CrowdGenerator::Generate(bool recreate) {
  if (recreate) PlacePoints();
  SortPoints();
  Vec3 forward = object->transform.forward();
  Vec2 facing = Normalized(Vec2(forward.x, forward.z));
  auto mesh = std::make_shared<Mesh>();
  for (Vec3 point : m_points) {
    uint32_t first = uint32_t(mesh->corners.size());
    Mesh::Corner corner{.place = point, .normal = {0, 0, -1}, .extra = facing};
    corner.colour[0] = uint8_t(Random().Whole(0, 255));
    corner.colour[1] = uint8_t(Random().Whole(0, 255));
    corner.colour[2] = 0;
    for (Vec2 uv : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
      corner.uv = uv;
      mesh->corners.push_back(corner);
    }
    for (uint32_t i : {0, 2, 1, 2, 3, 1}) mesh->indices.push_back(first + i);
  }
  mesh->Changed();
  object->GetOrAdd<MeshRenderer>().mesh = Asset<Mesh>::Of(mesh);
}
