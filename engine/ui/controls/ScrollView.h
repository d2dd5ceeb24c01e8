#pragma once
#include <array>

#include "engine/base/Describe.h"
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/Canvas.h"

enum class ScrollAxis { Vertical, Horizontal, Both };
ENUM(ScrollAxis, Vertical, Horizontal, Both)

/// Shows a part of something larger, and lets people drag it. Others may hand drags on to it.
/// It fades out at edges behind which there is more. Its first child is the content unless `content` says otherwise; without one
/// it makes an empty "Content" that starts at the upper left.
class ScrollView : public Component, public HandlesDrag, public HandlesWheel {
 public:
  static constexpr bool single = true;
  Signal<Vec2> moved;  // with the new position; code may raise it too

  /// What is dragged about, and the rectangle that it shows through. Valid once the object has been active.
  Object* content() const { return m_content.Get(); }
  Object* viewport() const { return m_viewport.Get(); }
  ScrollAxis axis() const { return m_axis; }
  bool Scrolls(int axis) const { return m_axis == ScrollAxis::Both || (m_axis == ScrollAxis::Vertical) == (axis == 1); }

  /// 0 to 1, from the left and from the bottom: (0, 1) is the start of a text. Setting it moves the content at once.
  Vec2 position() const;
  void SetPosition(Vec2 position);
  void SetPosition(int axis, float position);
  /// Stops its own movement.
  void Stop() { m_velocity = {0, 0}; }

  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 protected:
  void OnCreate() override;
  void OnLateUpdate(float seconds) override;
  void OnDisable() override;

 private:
  /// Along one axis, counted from the viewport's lower or left edge.
  struct Extent {
    float low = 0, length = 0, view = 0;
    /// How far the content would have to move so that no edge of it lies inside.
    float Missing(bool fromTop) const;
  };
  using Extents = std::array<Extent, 2>;
  /// Of both axes; they cost a walk up the tree, so a frame reads them once.
  Extents ReadExtents() const;
  Extent ExtentOf(int axis) const { return ReadExtents()[size_t(axis)]; }
  static Vec2 PositionIn(const Extents& extents);
  void MakeViewport();
  void MakeContent();
  /// False if that changes nothing.
  bool Move(Vec2 by);
  bool Glide(int axis, Extent extent, float seconds);
  void TellIfMoved();
  void SoftenEdges(const Extents& extents);
  /// Puts the mark where the view stands in the content; it fades while nothing moves.
  void ShowMark(const Extents& extents, bool moves, float seconds);
  Vec2 ToView(Vec2 screenPoint) const;

  Ref<Object> m_content;
  Ref<Object> m_viewport;
  ScrollAxis m_axis = ScrollAxis::Vertical;
  float m_elastic = 0.1f;   // seconds in which it returns from beyond its edges; 0: it never leaves them
  bool m_inertia = true;    // goes on moving when it is let go
  float m_softEdge = 24;    // units
  Ref<CanvasGroup> m_mark;  // lies along the edge that is scrolled; gets its place and length
  Vec2 m_velocity{0, 0};
  Vec2 m_dragStart{0, 0};     // of the pointer, in the viewport
  Vec2 m_contentStart{0, 0};  // of the content's lower left
  Vec2 m_lastLow{0, 0};
  Vec2 m_told{-1, -1};
  bool m_dragging = false;
  COMPONENT(ScrollView, Component,
            FIELDS(moved) NAMED(m_content, "content") NAMED(m_viewport, "viewport") NAMED(m_axis, "axis")
                NAMED(m_elastic, "elastic") NAMED(m_inertia, "inertia") NAMED(m_softEdge, "softEdge") NAMED(m_mark, "mark"))
};
