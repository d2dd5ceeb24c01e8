#pragma once
#include <memory>

#include "engine/assets/Asset.h"
#include "engine/render/world/Mesh.h"

/// How far a mesh stands out towards +z, at each place seen from there.
class Relief {
 public:
  /// Everybody who asks gets the same one, for as long as somebody holds it.
  static std::shared_ptr<const Relief> Of(const Asset<Mesh>& mesh);
  explicit Relief(const Mesh& mesh);
  /// Outside the mesh, the height of the lowest place on its rim.
  float HeightAt(Vec2 place) const;

 private:
  void AddTriangle(Vec3 a, Vec3 b, Vec3 c);
  float& Cell(IVec2 at) { return m_heights[size_t(at.y * m_count.x + at.x)]; }

  Vec2 m_low;
  IVec2 m_count;
  std::vector<float> m_heights;
};
