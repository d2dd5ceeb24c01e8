#pragma once
#include "engine/render/world/Box.h"

/// What a camera needs to know while it draws.
struct View {
  Matrix worldToClip{1};
  Vec3 place{0, 0, 0};
  Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
  IVec2 size{0, 0};  // the picture's size in pixels

  /// Whether a part of the box may be in the picture.
  bool Sees(const Box& box) const;
  float DistanceTo(Vec3 point) const { return glm::dot(point - place, forward); }
};
