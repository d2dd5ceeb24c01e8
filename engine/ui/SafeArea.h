#pragma once
#include "engine/base/Math.h"
#include "engine/objects/Component.h"

/// Keeps its object away from notches, round corners and the system's bars, as if its parent ended there. All objects below keep
/// away, too. A background among them that shall reach the screen's edge needs a negative margin.
class SafeArea : public Component {
 public:
  static constexpr bool single = true;
  /// Only for CanvasTree: says how much is covered at each edge (left, top, right, bottom), in units. Gives how much still is for
  /// the objects below.
  Vec4 KeepOff(Vec4 covered);

 private:
  Vec4 m_edges{1, 1, 1, 1};  // 0 for edges at which objects below must make room themselves
  Vec4 m_kept{0, 0, 0, 0};
  COMPONENT(SafeArea, Component, NAMED(m_edges, "edges"))
};
