#pragma once
#include <array>

#include "engine/base/Describe.h"
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"
#include "engine/ui/Canvas.h"

enum class ScrollAxis { Vertical, Horizontal, Both };
ENUM(ScrollAxis, Vertical, Horizontal, Both)

/// Shows a part of something larger, and lets people drag that. At edges behind which there is more, it fades. The larger thing
/// is `content`, or else the first child. If it has no child, it makes an empty "Content" that begins at the upper left.
class ScrollView : public Component, public HandlesDrag, public HandlesWheel {
 public:
  static constexpr bool single = true;
  Signal<Vec2> moved;  // with the new position

  /// What is dragged, and the rectangle in which it shows. They are null until the object has been active.
  Object* content() const { return m_content.Get(); }
  Object* viewport() const { return m_viewport.Get(); }
  bool Scrolls(int axis) const { return m_axis == ScrollAxis::Both || (m_axis == ScrollAxis::Vertical) == (axis == 1); }

  /// From 0 to 1, from the left and from the bottom: 0,1 is the beginning of a text.
  Vec2 position() const;
  void SetPosition(Vec2 position);
  void SetPosition(int axis, float position);
  /// Stops the movement that goes on after a drag.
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
  /// Where the content lies along one axis, counted from the viewport's left or lower edge.
  struct Extent {
    float low = 0, length = 0, view = 0;
    /// How far the content must move so that the viewport has no empty part.
    float Missing(bool fromTop) const;
  };
  using Extents = std::array<Extent, 2>;
  /// Reads where the content lies. This is slow, so do it only once a frame.
  Extents ReadExtents() const;
  Extent ExtentOf(int axis) const { return ReadExtents()[size_t(axis)]; }
  static Vec2 PositionIn(const Extents& extents);
  void MakeViewport();
  void MakeContent();
  /// False if the content can't move so.
  bool Move(Vec2 by);
  bool Glide(int axis, Extent extent, float seconds);
  void TellIfMoved();
  void SoftenEdges(const Extents& extents);
  /// Lets the mark show which part of the content is visible. It fades while nothing moves.
  void ShowMark(const Extents& extents, bool moves, float seconds);
  Vec2 ToView(Vec2 screenPoint) const;

  Ref<Object> m_content;
  Ref<Object> m_viewport;
  ScrollAxis m_axis = ScrollAxis::Vertical;
  float m_elastic = 0.1f;   // the content can be dragged beyond its end, and returns in so many seconds; 0 if it can't
  bool m_inertia = true;    // the content goes on moving after a drag
  float m_softEdge = 24;    // the part that fades at an edge, in units
  Ref<CanvasGroup> m_mark;  // a line at an edge that shows which part is visible
  Vec2 m_velocity{0, 0};
  Vec2 m_dragStart{0, 0};     // where the pointer was in the viewport
  Vec2 m_contentStart{0, 0};  // where the content's lower left corner was
  Vec2 m_lastLow{0, 0};
  Vec2 m_told{-1, -1};
  bool m_dragging = false;
  COMPONENT(ScrollView, Component,
            FIELDS(moved) NAMED(m_content, "content") NAMED(m_viewport, "viewport") NAMED(m_axis, "axis")
                NAMED(m_elastic, "elastic") NAMED(m_inertia, "inertia") NAMED(m_softEdge, "softEdge") NAMED(m_mark, "mark"))
};
