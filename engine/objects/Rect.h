#pragma once
#include <array>
#include <string_view>

#include "engine/base/Math.h"

class Object;

/// A rectangle's edges: x and y of the lower left corner, width and height.
struct Area {
  float x = 0, y = 0, width = 0, height = 0;
  float right() const { return x + width; }
  float top() const { return y + height; }
  Vec2 corner() const { return {x, y}; }
  Vec2 size() const { return {width, height}; }
  Vec2 center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vec2 point) const { return point.x >= x && point.y >= y && point.x <= right() && point.y <= top(); }
  bool IsEmpty() const { return width <= 0 || height <= 0; }
  bool operator==(const Area&) const = default;
};
/// The area that belongs to both. It may be empty.
Area Overlap(const Area& a, const Area& b);
/// The smallest area that holds both. If one of them is empty, it is the other.
Area Around(const Area& a, const Area& b);

/// The values of a Rect, explained there. A template holds them before there is an object.
struct RectValues {
  Vec2 anchorMin{0.5f, 0.5f};
  Vec2 anchorMax{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 position{0, 0};
  Vec2 sizeDelta{100, 100};

  /// Sets anchors and pivot by a word as "center", "topLeft", "wideTop" or "fill". False for an unknown word.
  bool SetAt(std::string_view at);
  void SetOffsets(Vec2 min, Vec2 max);
  /// Left, top, right, bottom. Where the anchors stretch the rectangle these are distances to the parent's edges, elsewhere they
  /// shift it away from its anchor.
  void SetMargin(Vec4 margin);
  Vec2 SizeIn(const Area& parent) const { return parent.size() * (anchorMax - anchorMin) + sizeDelta; }
  /// Where the pivot lies in the parent's space.
  Vec2 PivotIn(const Area& parent) const {
    return Vec2(parent.x, parent.y) + parent.size() * (anchorMin + (anchorMax - anchorMin) * pivot) + position;
  }
  bool operator==(const RectValues&) const = default;
};

/// The rectangle of an object on a canvas. It is tied to its parent's rectangle, and y points up. After a change all values are
/// right at once.
class Rect {
 public:
  explicit Rect(Object& object, const RectValues& values = {}) : m_object(object), m_values(values) {}
  Rect(const Rect&) = delete;

  // The two points of the parent's rectangle, from 0 to 1, to which this one's lower left and upper right corners are tied.
  Vec2 anchorMin() const { return m_values.anchorMin; }
  Vec2 anchorMax() const { return m_values.anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  /// The point of this rectangle, from 0 to 1, that lies at `position`. The rectangle turns and grows around it.
  Vec2 pivot() const { return m_values.pivot; }
  void SetPivot(Vec2 pivot);
  /// How far the pivot lies from where it would be if the anchors were this rectangle's corners.
  Vec2 position() const { return m_values.position; }
  void SetPosition(Vec2 position);
  /// How much larger this rectangle is than the one between its anchors. If both anchors are one point, this is the size.
  Vec2 sizeDelta() const { return m_values.sizeDelta; }
  void SetSizeDelta(Vec2 size);

  Vec2 size() const;
  float width() const { return size().x; }
  float height() const { return size().y; }
  /// Changes the size, but not the anchors. Axis 0 is x, 1 is y.
  void SetSize(int axis, float size);
  void SetSize(Vec2 size);
  /// Stretches it over the parent, at these distances from the parent's edges.
  void SetInsets(float left, float top, float right, float bottom);
  /// How far the lower left and the upper right corner lie from their anchors.
  Vec2 offsetMin() const;
  Vec2 offsetMax() const;
  void SetOffsets(Vec2 min, Vec2 max);
  const RectValues& values() const { return m_values; }
  void SetValues(const RectValues& values);

  /// In its own space, where the pivot is 0,0.
  Area Local() const;
  /// In the world: lower left, upper left, upper right, lower right. On a canvas over the screen the world's units are pixels.
  std::array<Vec3, 4> Corners() const;
  /// Whether this point of the world lies in it.
  bool Contains(Vec2 point) const;
  Vec2 ToLocal(Vec3 point) const;

  /// Where the pivot lies in the parent's local space.
  Vec2 PivotInParent() const;

 private:
  Area ParentArea() const;

  Object& m_object;
  RectValues m_values;
};
