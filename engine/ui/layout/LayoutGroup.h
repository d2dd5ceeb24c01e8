#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Owner.h"
#include "engine/objects/Component.h"
#include "engine/objects/Rect.h"

/// The sizes that something can have along one axis. Room that is left over is given to those that can grow.
struct LayoutSize {
  float min = 0;
  float preferred = 0;
  float grow = 0;
  bool operator==(const LayoutSize&) const = default;
};

/// How far a group's children stay away from its edges, in units. Templates write "24" or "left,top,right,bottom".
struct Padding {
  int left = 0, top = 0, right = 0, bottom = 0;
  int Along(int axis) const { return axis == 0 ? left + right : top + bottom; }
  int Before(int axis) const { return axis == 0 ? left : top; }
  bool operator==(const Padding&) const = default;
};
std::string FromText(std::string_view text, Padding& out);

/// A child that a group places.
struct LayoutChild {
  Rect* rect;
  Key key;  // identifies its object
  Vec2 size;
  LayoutSize wanted[2];  // widths and heights
  bool operator==(const LayoutChild&) const = default;
};

/// The base of components that place the children of their object. They do so once a frame, if the group or a child has changed.
/// A child that has only been moved stays there until then. If the component is disabled, everything stays where it is.
class LayoutGroup : public Component {
 public:
  const Padding& padding() const { return m_padding; }
  void SetPadding(const Padding& padding);
  /// Lets all children be placed anew in this frame's layout, even if nothing has changed.
  void MarkForLayout();
  /// The size that its children needed in the last layout.
  const LayoutSize& wanted(int axis) const { return m_wanted[axis]; }

 protected:
  /// Sets `m_wanted` from the children. The axis is 0 for widths, 1 for heights.
  virtual void Measure(int axis) = 0;
  virtual void Place(int axis) = 0;

  const std::vector<LayoutChild>& children() const { return m_children; }
  /// `offset` counts from the left or the upper edge. The child's anchors don't change.
  void PlaceChild(const LayoutChild& child, int axis, float offset, float size);
  LayoutSize m_wanted[2];

 private:
  friend class LayoutPass;
  Padding m_padding;
  std::vector<LayoutChild> m_children;
  std::vector<LayoutChild> m_placed;  // as they were after the last layout
  Vec2 m_placedSize{-1, -1};
  bool m_marked = true;
  bool m_changed = true;  // something has changed, so that this layout must place the children
  COMPONENT(LayoutGroup, Component, NAMED(m_padding, "padding"))
};

/// Tells a group which sizes its object can have. For those that are negative the group decides as without this component.
class LayoutItem : public Component {
 public:
  static constexpr bool single = true;
  /// The group doesn't place this object at all.
  bool ignore = false;
  Vec2 min{-1, -1};
  Vec2 preferred{-1, -1};
  Vec2 grow{0, 0};
  void SetMin(int axis, float size);
  void SetPreferred(int axis, float size);

 private:
  COMPONENT(LayoutItem, Component, FIELDS(ignore, min, preferred, grow))
};

/// Makes its object as large as its text, its picture or the children of its group need it.
class Fit : public Component {
 public:
  static constexpr bool single = true;
  bool width = true;
  bool height = true;
  COMPONENT(Fit, Component, FIELDS(width, height))
};
