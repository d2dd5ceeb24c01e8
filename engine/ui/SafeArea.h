#pragma once
#include "engine/base/Math.h"
#include "engine/objects/Component.h"

/// Places its object as if its parent ended where the display begins to be covered: off notches, round corners and the
/// system's bars. What lies below one needs no second one; a background that shall reach the screen's edge gets a negative
/// margin.
class SafeArea : public Component {
 public:
  static constexpr bool single = true;
  /// For the canvases' own use: what is covered from each edge (left, top, right, bottom), in units. Gives what is still
  /// covered for those below.
  Vec4 KeepOff(Vec4 covered);

 private:
  Vec4 m_edges{1, 1, 1, 1};  // 0 for those that it leaves to whoever lies below
  Vec4 m_kept{0, 0, 0, 0};
  COMPONENT(SafeArea, Component, NAMED(m_edges, "edges"))
};
