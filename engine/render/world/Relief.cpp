#include "engine/render/world/Relief.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace {
constexpr float cell = 0.005f;  // units of the world, which is fine enough for faces
constexpr int mostCells = 512;  // on each side
}  // namespace

std::shared_ptr<const Relief> Relief::Of(const Asset<Mesh>& mesh) {
  static std::map<const Mesh*, std::weak_ptr<const Relief>> known;
  std::erase_if(known, [](auto& entry) { return entry.second.expired(); });
  std::weak_ptr<const Relief>& kept = known[mesh.Get()];
  std::shared_ptr<const Relief> relief = kept.lock();
  if (!relief) kept = relief = std::make_shared<Relief>(*mesh);
  return relief;
}

Relief::Relief(const Mesh& mesh) : m_low(mesh.bounds().low) {
  m_count = glm::min(IVec2(Vec2(mesh.bounds().size()) / cell) + 2, IVec2(mostCells));
  m_heights.assign(size_t(m_count.x) * size_t(m_count.y), -1e3f);
  for (size_t i = 0; i + 2 < mesh.indices.size(); i += 3)
    AddTriangle(mesh.corners[mesh.indices[i]].place, mesh.corners[mesh.indices[i + 1]].place,
                mesh.corners[mesh.indices[i + 2]].place);
  float lowest = 0;
  for (float& height : m_heights) height = std::max(height, lowest);
}

void Relief::AddTriangle(Vec3 a, Vec3 b, Vec3 c) {
  a = Vec3((Vec2(a) - m_low) / cell, a.z), b = Vec3((Vec2(b) - m_low) / cell, b.z), c = Vec3((Vec2(c) - m_low) / cell, c.z);
  float area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
  if (std::abs(area) < 1e-6f) return;
  IVec2 low = glm::max(IVec2(glm::ceil(Vec2(glm::min(a, glm::min(b, c))))), IVec2(0));
  IVec2 high = glm::min(IVec2(Vec2(glm::max(a, glm::max(b, c)))), m_count - 1);
  for (int y = low.y; y <= high.y; y++)
    for (int x = low.x; x <= high.x; x++) {
      float px = float(x), py = float(y);
      float u = ((px - a.x) * (c.y - a.y) - (c.x - a.x) * (py - a.y)) / area;
      float v = ((b.x - a.x) * (py - a.y) - (px - a.x) * (b.y - a.y)) / area;
      if (u < -1e-3f || v < -1e-3f || u + v > 1.002f) continue;
      float& height = Cell({x, y});
      height = std::max(height, a.z + (b.z - a.z) * u + (c.z - a.z) * v);
    }
}

float Relief::HeightAt(Vec2 place) const {
  Vec2 at = glm::clamp((place - m_low) / cell, Vec2(0), Vec2(m_count) - 1.01f);
  IVec2 low(at);
  auto height = [&](int x, int y) { return m_heights[size_t((low.y + y) * m_count.x + low.x + x)]; };
  Vec2 share = at - Vec2(low);
  return glm::mix(glm::mix(height(0, 0), height(1, 0), share.x), glm::mix(height(0, 1), height(1, 1), share.x), share.y);
}
