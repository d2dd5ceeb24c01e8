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
/// What belongs to both; empty if nothing does.
Area Overlap(const Area& a, const Area& b);
/// The smallest that holds both; empty ones don't count.
Area Around(const Area& a, const Area& b);

/// The values of a Rect, which explains them. Templates prepare them before there is an object.
struct RectValues {
  Vec2 anchorMin{0.5f, 0.5f};
  Vec2 anchorMax{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 position{0, 0};
  Vec2 sizeDelta{100, 100};

  /// "center", "topLeft", "wideTop", "fill", …: anchors and pivot at once; false for an unknown word.
  bool SetAt(std::string_view at);
  void SetOffsets(Vec2 min, Vec2 max);
  /// Left, top, right, bottom: distances to the parent's edges where the anchors stretch, else a shift from the anchor.
  void SetMargin(Vec4 margin);
  Vec2 SizeIn(const Area& parent) const { return parent.size() * (anchorMax - anchorMin) + sizeDelta; }
  /// Where the pivot lies in the parent's space.
  Vec2 PivotIn(const Area& parent) const {
    return Vec2(parent.x, parent.y) + parent.size() * (anchorMin + (anchorMax - anchorMin) * pivot) + position;
  }
  bool operator==(const RectValues&) const = default;
};

/// The place of an object on a canvas: anchored to its parent's rectangle, y up.
/// Everything can be read at once after a change, without a layout pass.
class Rect {
 public:
  explicit Rect(Object& object, const RectValues& values = {}) : m_object(object), m_values(values) {}
  Rect(const Rect&) = delete;

  // The corners (0..1) of the parent's rectangle that this one is tied to.
  Vec2 anchorMin() const { return m_values.anchorMin; }
  Vec2 anchorMax() const { return m_values.anchorMax; }
  void SetAnchors(Vec2 min, Vec2 max);
  /// The point (0..1) of this rectangle that lies at `position`. It turns and grows around this point.
  Vec2 pivot() const { return m_values.pivot; }
  void SetPivot(Vec2 pivot);
  /// From the anchors' middle (weighted by the pivot) to the pivot.
  Vec2 position() const { return m_values.position; }
  void SetPosition(Vec2 position);
  /// The size beyond the anchors' distance; the size itself where the anchors meet.
  Vec2 sizeDelta() const { return m_values.sizeDelta; }
  void SetSizeDelta(Vec2 size);

  Vec2 size() const;
  float width() const { return size().x; }
  float height() const { return size().y; }
  /// Sets the size with the present anchors. Axis 0 is x, 1 is y.
  void SetSize(int axis, float size);
  void SetSize(Vec2 size);
  /// Distances from the parent's edges to this one's, with anchors stretched to all of them.
  void SetInsets(float left, float top, float right, float bottom);
  /// The distance from the anchors to the lower left and to the upper right corner.
  Vec2 offsetMin() const;
  Vec2 offsetMax() const;
  void SetOffsets(Vec2 min, Vec2 max);
  const RectValues& values() const { return m_values; }
  void SetValues(const RectValues& values);

  /// Around the own pivot.
  Area Local() const;
  /// In the world, from lower left, clockwise. For a canvas over the screen the world's units are pixels.
  std::array<Vec3, 4> Corners() const;
  /// A point of the world.
  bool Contains(Vec2 point) const;
  Vec2 ToLocal(Vec3 point) const;

  /// Where the pivot lies in the parent's local space.
  Vec2 PivotInParent() const;
  /// Raised by 1 with each change of this rectangle's own values.
  uint32_t version() const { return m_version; }

 private:
  Area ParentArea() const;
  void Changed();

  Object& m_object;
  RectValues m_values;
  uint32_t m_version = 0;
};
