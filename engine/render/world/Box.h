#pragma once
#include <limits>

#include "engine/base/Math.h"

/// A box whose edges are parallel to the axes. A new one is empty.
struct Box {
  Vec3 low{std::numeric_limits<float>::max()};
  Vec3 high{-std::numeric_limits<float>::max()};

  bool IsEmpty() const { return high.x < low.x; }
  Vec3 centre() const { return IsEmpty() ? Vec3(0) : (low + high) / 2.f; }
  Vec3 size() const { return IsEmpty() ? Vec3(0) : high - low; }
  void Add(Vec3 point) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  void Add(const Box& other) {
    low = glm::min(low, other.low);
    high = glm::max(high, other.high);
  }
  Vec3 Corner(int index) const { return {index & 1 ? high.x : low.x, index & 2 ? high.y : low.y, index & 4 ? high.z : low.z}; }
  /// The smallest box in another space that contains this one.
  Box In(const Matrix& space) const {
    Box box;
    for (int corner = 0; corner < 8 && !IsEmpty(); corner++) box.Add(Vec3(space * Vec4(Corner(corner), 1)));
    return box;
  }
};
