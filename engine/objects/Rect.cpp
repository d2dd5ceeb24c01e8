#include "engine/objects/Rect.h"

#include <string_view>

#include "engine/objects/Object.h"

Area Overlap(const Area& a, const Area& b) {
  Vec2 low = glm::max(a.corner(), b.corner()), high = glm::min(a.corner() + a.size(), b.corner() + b.size());
  Vec2 size = glm::max(high - low, Vec2(0));
  return {low.x, low.y, size.x, size.y};
}

Area Around(const Area& a, const Area& b) {
  if (a.IsEmpty()) return b;
  if (b.IsEmpty()) return a;
  Vec2 low = glm::min(a.corner(), b.corner()), size = glm::max(a.corner() + a.size(), b.corner() + b.size()) - low;
  return {low.x, low.y, size.x, size.y};
}

void Rect::SetValues(const RectValues& values) {
  if (values == m_values) return;
  m_values = values;
  m_object.MarkChanged(ChangedPlace);
}

namespace {
void SetPart(Rect& rect, Vec2 RectValues::*part, Vec2 value) {
  RectValues values = rect.values();
  values.*part = value;
  rect.SetValues(values);
}
}  // namespace

void Rect::SetAnchors(Vec2 min, Vec2 max) {
  RectValues values = m_values;
  values.anchorMin = min;
  values.anchorMax = max;
  SetValues(values);
}
void Rect::SetPivot(Vec2 pivot) { SetPart(*this, &RectValues::pivot, pivot); }
void Rect::SetPosition(Vec2 position) { SetPart(*this, &RectValues::position, position); }
void Rect::SetSizeDelta(Vec2 size) { SetPart(*this, &RectValues::sizeDelta, size); }

Area Rect::ParentArea() const {
  const Object* parent = m_object.parent();
  return parent && parent->rect() ? parent->rect()->Local() : Area{};
}

Vec2 Rect::size() const {
  if (m_values.anchorMin == m_values.anchorMax) return m_values.sizeDelta;
  return m_values.SizeIn(ParentArea());
}

void Rect::SetSize(int axis, float size) {
  Vec2 delta = m_values.sizeDelta;
  delta[axis] += size - this->size()[axis];
  SetSizeDelta(delta);
}

void Rect::SetSize(Vec2 size) { SetSizeDelta(m_values.sizeDelta + size - this->size()); }

Vec2 Rect::offsetMin() const { return m_values.position - m_values.sizeDelta * m_values.pivot; }
Vec2 Rect::offsetMax() const { return m_values.position + m_values.sizeDelta * (Vec2(1) - m_values.pivot); }

void Rect::SetOffsets(Vec2 min, Vec2 max) {
  RectValues values = m_values;
  values.SetOffsets(min, max);
  SetValues(values);
}

void Rect::SetInsets(float left, float top, float right, float bottom) {
  RectValues values = m_values;
  values.anchorMin = {0, 0};
  values.anchorMax = {1, 1};
  values.SetOffsets({left, bottom}, {-right, -top});
  SetValues(values);
}

void RectValues::SetOffsets(Vec2 min, Vec2 max) {
  sizeDelta = max - min;
  position = min + sizeDelta * pivot;
}

void RectValues::SetMargin(Vec4 margin) {
  Vec2 low(margin.x, margin.w), high(margin.z, margin.y);  // x and w are left and bottom, z and y are right and top
  for (int axis = 0; axis < 2; axis++) {
    if (anchorMin[axis] != anchorMax[axis]) {
      sizeDelta[axis] = -low[axis] - high[axis];
      position[axis] = low[axis] + sizeDelta[axis] * pivot[axis];
    } else {
      float anchor = anchorMin[axis];
      position[axis] += low[axis] * (1 - anchor) - high[axis] * anchor;
    }
  }
}

bool RectValues::SetAt(std::string_view at) {
  struct Place {
    std::string_view word;
    Vec2 min, max;
  };
  static constexpr Place places[] = {{"center", {0.5, 0.5}, {0.5, 0.5}}, {"top", {0.5, 1}, {0.5, 1}},
                                     {"bottom", {0.5, 0}, {0.5, 0}},     {"left", {0, 0.5}, {0, 0.5}},
                                     {"right", {1, 0.5}, {1, 0.5}},      {"topLeft", {0, 1}, {0, 1}},
                                     {"topRight", {1, 1}, {1, 1}},       {"bottomLeft", {0, 0}, {0, 0}},
                                     {"bottomRight", {1, 0}, {1, 0}},    {"wideTop", {0, 1}, {1, 1}},
                                     {"wideBottom", {0, 0}, {1, 0}},     {"wideCenter", {0, 0.5}, {1, 0.5}},
                                     {"tallLeft", {0, 0}, {0, 1}},       {"tallRight", {1, 0}, {1, 1}},
                                     {"tallCenter", {0.5, 0}, {0.5, 1}}, {"fill", {0, 0}, {1, 1}}};
  for (const Place& place : places) {
    if (place.word != at) continue;
    anchorMin = place.min;
    anchorMax = place.max;
    pivot = (place.min + place.max) / 2.f;
    for (int axis = 0; axis < 2; axis++)
      if (place.min[axis] != place.max[axis]) sizeDelta[axis] = 0;
    return true;
  }
  return false;
}

Area Rect::Local() const {
  Vec2 size = this->size(), corner = -size * m_values.pivot;
  return {corner.x, corner.y, size.x, size.y};
}

Vec2 Rect::PivotInParent() const { return m_values.PivotIn(ParentArea()); }

std::array<Vec3, 4> Rect::Corners() const {
  Area area = Local();
  Matrix matrix = m_object.transform.WorldMatrix();
  auto corner = [&](float x, float y) { return Vec3(matrix * Vec4(x, y, 0, 1)); };
  return {corner(area.x, area.y), corner(area.x, area.top()), corner(area.right(), area.top()), corner(area.right(), area.y)};
}

Vec2 Rect::ToLocal(Vec3 point) const { return m_object.transform.ToLocal(point); }

bool Rect::Contains(Vec2 point) const { return Local().Contains(ToLocal({point, m_object.transform.position().z})); }
