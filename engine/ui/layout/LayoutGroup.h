#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Owner.h"
#include "engine/objects/Component.h"
#include "engine/objects/Rect.h"

/// What something would like along one axis. What is left over goes to those that grow, by their share.
struct LayoutSize {
  float min = 0;
  float preferred = 0;
  float grow = 0;
  bool operator==(const LayoutSize&) const = default;
};

/// Free room between a group's edges and its children, in whole units. "24" or "left,top,right,bottom" in templates.
struct Padding {
  int left = 0, top = 0, right = 0, bottom = 0;
  int Along(int axis) const { return axis == 0 ? left + right : top + bottom; }
  int Before(int axis) const { return axis == 0 ? left : top; }
  bool operator==(const Padding&) const = default;
};
std::string FromText(std::string_view text, Padding& out);

/// An active child that takes part in a group's layout.
struct LayoutChild {
  Rect* rect;
  Key key;  // of its object
  Vec2 size;
  LayoutSize wanted[2];  // along x and y
  bool operator==(const LayoutChild&) const = default;
};

/// Base of components that place the children of their object. In the frame's layout, for groups in which anything
/// but places has changed: widths wanted (inner groups first), widths set (outer first), then the same for heights.
/// So a child may be moved about while its group rests. Disabled, it leaves everything where it is.
class LayoutGroup : public Component {
 public:
  const Padding& padding() const { return m_padding; }
  void SetPadding(const Padding& padding);
  /// Places all children anew in the next layout, also if nothing else has changed.
  void MarkForLayout();
  /// What its content wants; as of the last layout.
  const LayoutSize& wanted(int axis) const { return m_wanted[axis]; }

 protected:
  /// Sets `m_wanted` from the children. The axis is 0 for widths, 1 for heights.
  virtual void Measure(int axis) = 0;
  virtual void Place(int axis) = 0;

  const std::vector<LayoutChild>& children() const { return m_children; }
  /// `offset` counts from the left or the upper edge. A child's anchors stay as they are.
  void PlaceChild(const LayoutChild& child, int axis, float offset, float size);
  LayoutSize m_wanted[2];

 private:
  friend class LayoutPass;
  Padding m_padding;
  std::vector<LayoutChild> m_children;
  std::vector<LayoutChild> m_placed;  // as they were after the last placing
  Vec2 m_placedSize{-1, -1};
  bool m_marked = true;
  bool m_changed = true;  // in the layout that is under way
  COMPONENT(LayoutGroup, Component, NAMED(m_padding, "padding"))
};

/// Sizes that an object would like in its group. Where one is below 0, its own size counts.
class LayoutItem : public Component {
 public:
  static constexpr bool single = true;
  /// Its group leaves it alone.
  bool ignore = false;
  Vec2 min{-1, -1};
  Vec2 preferred{-1, -1};
  Vec2 grow{0, 0};
  void SetMin(int axis, float size);
  void SetPreferred(int axis, float size);

 private:
  COMPONENT(LayoutItem, Component, FIELDS(ignore, min, preferred, grow))
};

/// Makes its object as large as its content wants: a text, a picture, the children of a group.
class Fit : public Component {
 public:
  static constexpr bool single = true;
  bool width = true;
  bool height = true;
  COMPONENT(Fit, Component, FIELDS(width, height))
};
