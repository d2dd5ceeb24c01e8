/*
 * Moves a rectangle's offsets by the change in covered edges.
 */
#include "engine/ui/SafeArea.h"

#include "engine/objects/Object.h"

Vec4 SafeArea::KeepOff(Vec4 covered) {
  Vec4 own = covered * m_edges;
  if (own != m_kept) {
    Vec4 more = own - m_kept;
    m_kept = own;
    // If only more.x is set, to 40, anchor 0 moves by 40, 0.5 by 20, 1 not at all.
    auto shift = [&](Vec2 anchor) { return Vec2(more.x, more.w) * (1.f - anchor) - Vec2(more.z, more.y) * anchor; };
    Rect& rect = *object->rect();
    rect.SetOffsets(rect.offsetMin() + shift(rect.anchorMin()), rect.offsetMax() + shift(rect.anchorMax()));
  }
  return covered - own;
}
