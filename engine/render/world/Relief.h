#pragma once
#include <memory>

#include "engine/assets/Asset.h"
#include "engine/render/world/Mesh.h"

/// Knows how far the front of a mesh reaches in the direction of z, at each place.
class Relief {
 public:
  /// Gives the relief of a mesh. It is made once, and stays as long as somebody uses it.
  static std::shared_ptr<const Relief> Of(const Asset<Mesh>& mesh);
  explicit Relief(const Mesh& mesh);
  /// Beside the mesh it is the height of the lowest place on its edge.
  float HeightAt(Vec2 place) const;

 private:
  void AddTriangle(Vec3 a, Vec3 b, Vec3 c);
  float& Cell(IVec2 at) { return m_heights[size_t(at.y * m_count.x + at.x)]; }

  Vec2 m_low;
  IVec2 m_count;
  std::vector<float> m_heights;
};
