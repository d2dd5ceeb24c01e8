#include "engine/ui/layout/Lines.h"

#include <algorithm>

#include "engine/objects/Object.h"

float Line::FreeBefore(int axis) const { return axis == 0 ? float(m_align) / 2 : float(m_place) / 2; }

void Line::Measure(int axis) {
  LayoutSize& all = m_wanted[axis] = {};
  for (const LayoutChild& child : children()) {
    const LayoutSize& wanted = child.wanted[axis];
    if (axis == m_axis)
      all = {all.min + wanted.min, all.preferred + wanted.preferred, 0};
    else
      all = {std::max(all.min, wanted.min), std::max(all.preferred, wanted.preferred), 0};
  }
  float rest = float(padding().Along(axis));
  if (axis == m_axis && !children().empty()) rest += m_gap * float(children().size() - 1);
  all.min += rest;
  all.preferred += rest;
}

void Line::Place(int axis) { axis == m_axis ? PlaceAlong() : PlaceAcross(); }

void Line::PlaceAlong() {
  if (children().empty()) return;
  LayoutSize all;
  for (const LayoutChild& child : children()) {
    const LayoutSize& wanted = child.wanted[m_axis];
    all = {all.min + wanted.min, all.preferred + wanted.preferred, all.grow + wanted.grow};
  }
  float room = object->rect()->size()[m_axis] - float(padding().Along(m_axis)) - m_gap * float(children().size() - 1);
  float free = room - all.preferred;
  float shrink = free < 0 && all.preferred > all.min ? std::min(1.f, -free / (all.preferred - all.min)) : 0;
  float offset = float(padding().Before(m_axis));
  if (free > 0 && all.grow == 0) offset += free * FreeBefore(m_axis);
  for (const LayoutChild& child : children()) {
    const LayoutSize& wanted = child.wanted[m_axis];
    float size = wanted.preferred - shrink * (wanted.preferred - wanted.min);
    if (free > 0 && all.grow > 0) size += free * wanted.grow / all.grow;
    PlaceChild(child, m_axis, offset, size);
    offset += size + m_gap;
  }
}

void Line::PlaceAcross() {
  int axis = 1 - m_axis;
  float room = object->rect()->size()[axis] - float(padding().Along(axis));
  for (const LayoutChild& child : children()) {
    const LayoutSize& wanted = child.wanted[axis];
    float size = wanted.grow > 0 ? std::max(room, wanted.min) : wanted.preferred;
    PlaceChild(child, axis, float(padding().Before(axis)) + (room - size) * FreeBefore(axis), size);
  }
}
