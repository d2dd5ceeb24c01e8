#pragma once
#include <optional>

#include "engine/base/Math.h"

/// Gives the vector another length. 0,0,0 stays as it is.
inline Vec3 SetVectorLength(Vec3 vector, float size) { return Normalized(vector) * size; }

/// Gives the point in which a line meets a plane. Empty if they are parallel.
inline std::optional<Vec3> LinePlaneIntersection(Vec3 linePoint, Vec3 line, Vec3 planeNormal, Vec3 planePoint) {
  float towards = glm::dot(line, planeNormal);
  if (towards == 0) return {};
  return linePoint + line * (glm::dot(planePoint - linePoint, planeNormal) / towards);
}

/// The limits may be in any order. They themselves aren't between.
inline bool IsBetween(float a, float limit1, float limit2) {
  return a > std::min(limit1, limit2) && a < std::max(limit1, limit2);
}
