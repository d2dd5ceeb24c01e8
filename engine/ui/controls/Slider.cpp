#include "engine/ui/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Object.h"

float Slider::Fitting(float value) const {
  if (m_whole) value = std::round(value);
  return value >= m_min ? std::min(value, m_max) : m_min;  // NaN becomes the lowest number
}

void Slider::Set(float value) {
  value = Fitting(value);
  if (value == m_value) return;
  Show(value);
  changed(value);
}

void Slider::Show(float value) {
  m_value = Fitting(value);
  PlaceParts();
}

void Slider::OnCreate() {
  Control::OnCreate();
  Show(m_value);
}

void Slider::PlaceParts() {
  float part = m_max > m_min ? (m_value - m_min) / (m_max - m_min) : 0;
  int axis = m_vertical ? 1 : 0;
  auto place = [&](const Ref<Object>& object, float from, float to) {
    if (!object || !object->rect()) return;
    Vec2 min = object->rect()->anchorMin(), max = object->rect()->anchorMax();
    min[axis] = from;
    max[axis] = to;
    object->rect()->SetAnchors(min, max);
  };
  place(m_fill, 0, part);
  place(m_handle, part, part);
}

void Slider::OnPointerDown(const PointerEvent& event) {
  Control::OnPointerDown(event);
  Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
  if (!Reacts()) return;
  Object* track = m_handle ? m_handle->parent() : object;
  Area area = track->rect()->Local();
  int axis = m_vertical ? 1 : 0;
  float length = area.size()[axis];
  if (length <= 0) return;
  float part = (track->rect()->ToLocal({event.position, 0})[axis] - area.corner()[axis]) / length;
  Set(m_min + (m_max - m_min) * Clamp01(part));
}
