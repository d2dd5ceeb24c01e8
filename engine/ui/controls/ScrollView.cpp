#include "engine/ui/controls/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/ui/Shapes.h"

namespace {
constexpr float wheelStep = 120;     // units
constexpr float slowingDown = 0.1f;  // the part of the speed that is left after a second
constexpr float restingSpeed = 5;    // in units a second: anything slower stops

/// How far the content moves when it is dragged beyond its end: less and less.
float Stretched(float beyond, float view) { return beyond / (std::abs(beyond) * 0.55f / view + 1); }
}  // namespace

void ScrollView::OnCreate() {
  if (!m_content && object->childCount() > 0 && object->Child(0) != m_viewport.Get()) m_content = object->Child(0);
  if (!m_viewport) MakeViewport();
  if (!m_content) MakeContent();
}

void ScrollView::MakeViewport() {
  m_viewport = world().Create("Viewport", object);
  m_viewport->NeedRect().SetInsets(0, 0, 0, 0);
  m_viewport->Add<Mask>();
  m_viewport->Add<HitArea>();  // so that it can also be dragged where it is empty
  m_viewport->SetIndex(0);
  if (m_content) m_content->SetParent(m_viewport.Get());
}

void ScrollView::MakeContent() {
  m_content = world().Create("Content", m_viewport.Get());
  RectValues values;
  values.SetAt(m_axis == ScrollAxis::Vertical ? "wideTop" : m_axis == ScrollAxis::Horizontal ? "tallLeft" : "topLeft");
  values.pivot = {0, 1};
  m_content->rect()->SetValues(values);
}

ScrollView::Extents ScrollView::ReadExtents() const {
  if (!m_content || !m_viewport) return {};
  Area view = m_viewport->rect()->Local(), area = m_content->rect()->Local();
  Vec2 scale(m_content->transform.localScale()), length = area.size() * scale;
  Vec2 low = m_content->rect()->PivotInParent() + area.corner() * scale - view.corner();
  return {Extent{low.x, length.x, view.width}, Extent{low.y, length.y, view.height}};
}

float ScrollView::Extent::Missing(bool fromTop) const {
  if (length <= view) return fromTop ? view - length - low : -low;  // a short content stays at its beginning
  return low > 0 ? -low : std::max(0.f, view - length - low);
}

Vec2 ScrollView::PositionIn(const Extents& extents) {
  Vec2 position(0, 1);
  for (int axis : {0, 1}) {
    const Extent& extent = extents[size_t(axis)];
    if (float hidden = extent.length - extent.view; hidden > 0.01f) position[axis] = -extent.low / hidden;
  }
  return position;
}

Vec2 ScrollView::position() const { return PositionIn(ReadExtents()); }

void ScrollView::SetPosition(Vec2 position) {
  SetPosition(0, position.x);
  SetPosition(1, position.y);
}

void ScrollView::SetPosition(int axis, float position) {
  Extent extent = ExtentOf(axis);
  Vec2 way(0);
  way[axis] = -position * (extent.length - extent.view) - extent.low;
  m_velocity[axis] = 0;
  Move(way);
}

bool ScrollView::Move(Vec2 by) {
  if (by == Vec2(0) || !m_content) return false;
  m_content->rect()->SetPosition(m_content->rect()->position() + by);
  return true;
}

Vec2 ScrollView::ToView(Vec2 screenPoint) const { return m_viewport->rect()->ToLocal({screenPoint, 0}); }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  if (!m_viewport) return;
  m_dragging = true;
  Stop();
  m_dragStart = ToView(event.pressPosition);
  m_contentStart = m_lastLow = {ExtentOf(0).low, ExtentOf(1).low};
}

void ScrollView::OnDrag(const PointerEvent& event) {
  if (!m_dragging || !m_viewport) return;
  Vec2 wanted = m_contentStart + ToView(event.position) - m_dragStart, way(0);
  for (int axis : {0, 1}) {
    if (!Scrolls(axis)) continue;
    Extent extent = ExtentOf(axis);
    way[axis] = wanted[axis] - extent.low;
    extent.low = wanted[axis];
    float missing = extent.Missing(axis == 1);
    way[axis] += missing;
    if (m_elastic > 0 && extent.view > 0) way[axis] -= Stretched(missing, extent.view);
  }
  Move(way);
  TellIfMoved();
}

void ScrollView::OnEndDrag(const PointerEvent&) { m_dragging = false; }

void ScrollView::OnWheel(const PointerEvent& event) {
  Vec2 way(0);
  for (int axis : {0, 1}) {
    if (!Scrolls(axis)) continue;
    float steps = axis == 1 ? -event.delta.y : m_axis == ScrollAxis::Horizontal ? event.delta.y : event.delta.x;
    Extent extent = ExtentOf(axis);
    extent.low += steps * wheelStep;
    way[axis] = steps * wheelStep + extent.Missing(axis == 1);
  }
  Stop();
  Move(way);
  TellIfMoved();
}

void ScrollView::OnDisable() {
  m_dragging = false;
  Stop();
}

void ScrollView::OnLateUpdate(float seconds) {
  if (Pointer().pressed && m_viewport && m_viewport->rect()->Contains(Pointer().position)) Stop();
  Extents extents = ReadExtents();
  bool glides = false;
  for (int axis : {0, 1})
    if (Scrolls(axis) && seconds > 0) glides |= Glide(axis, extents[size_t(axis)], seconds);
  if (glides) extents = ReadExtents();
  bool hasMoved = PositionIn(extents) != m_told;
  if (hasMoved) {
    TellIfMoved();
    extents = ReadExtents();  // a listener may have changed the content
  }
  SoftenEdges(extents);
  ShowMark(extents, m_dragging || hasMoved, seconds);
}

void ScrollView::SoftenEdges(const Extents& extents) {
  Mask* mask = m_viewport ? m_viewport->Get<Mask>() : nullptr;
  if (!mask || m_softEdge <= 0) return;
  Vec4 soft(0);
  for (int axis : {0, 1}) {
    const Extent& extent = extents[size_t(axis)];
    if (!Scrolls(axis) || extent.length <= extent.view) continue;
    soft[axis == 0 ? 0 : 3] = std::clamp(-extent.low, 0.f, m_softEdge);
    soft[axis == 0 ? 2 : 1] = std::clamp(extent.low + extent.length - extent.view, 0.f, m_softEdge);
  }
  mask->SetSoftEdges(glm::round(soft));
}

void ScrollView::ShowMark(const Extents& extents, bool moves, float seconds) {
  if (!m_mark) return;
  constexpr float fadesIn = 0.4f;  // seconds
  int axis = Scrolls(1) ? 1 : 0;
  const Extent& extent = extents[size_t(axis)];
  m_mark->SetAlpha(extent.length <= extent.view ? 0 : moves ? 1 : std::max(0.f, m_mark->alpha() - seconds / fadesIn));
  if (m_mark->alpha() <= 0) return;
  Rect& rect = *m_mark->object->rect();
  Vec2 min = rect.anchorMin(), max = rect.anchorMax();
  min[axis] = Clamp01(-extent.low / extent.length);
  max[axis] = Clamp01((extent.view - extent.low) / extent.length);
  rect.SetAnchors(min, max);
}

/// Measures the speed during a drag. Afterwards the content goes on with this speed, and returns from beyond its end.
bool ScrollView::Glide(int axis, Extent extent, float seconds) {
  float& speed = m_velocity[axis];
  if (m_dragging) {
    speed = Lerp(speed, (extent.low - m_lastLow[axis]) / seconds, seconds * 10);
    m_lastLow[axis] = extent.low;
    return false;
  }
  Vec2 way(0);
  float missing = extent.Missing(axis == 1);
  if (std::abs(missing) > 0.1f && m_elastic > 0) {
    way[axis] = SmoothDamp(0.f, missing, speed, m_elastic, seconds);
  } else if (missing != 0) {
    way[axis] = missing;
    speed = 0;
  } else if (m_inertia && speed != 0) {
    speed = std::abs(speed) < restingSpeed ? 0 : speed * std::pow(slowingDown, seconds);
    way[axis] = speed * seconds;
    extent.low += way[axis];
    if (m_elastic <= 0) way[axis] += extent.Missing(axis == 1);
  } else {
    speed = 0;
  }
  return Move(way);
}

void ScrollView::TellIfMoved() {
  Vec2 now = position();
  if (now == m_told) return;
  m_told = now;
  moved(now);
}
