#pragma once
#include "engine/render/world/Box.h"

/// How a camera looks at the world while it draws.
struct View {
  Matrix worldToClip{1};
  Vec3 place{0, 0, 0};
  Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
  IVec2 size{0, 0};  // in pixels

  /// False when none of it can be in the picture.
  bool Sees(const Box& box) const;
  float DistanceTo(Vec3 point) const { return glm::dot(point - place, forward); }
};
