#pragma once
#include "engine/render/text/TextLayout.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Places the children one after the other. Each keeps its own size, unless it has a Fit or a LayoutItem. Children whose anchors
/// stretch them share the room that is left, and are as thick as the line. If there is too little room, items shrink down to
/// their `min`.
class Line : public LayoutGroup {
 public:
 protected:
  Line(int axis, TextAlign align, TextPlace place) : m_axis(axis), m_align(align), m_place(place) {}
  void Measure(int axis) override;
  void Place(int axis) override;

 private:
  void PlaceAlong();
  void PlaceAcross();
  /// Which part of the free room lies before the children, from 0 to 1.
  float FreeBefore(int axis) const;

  int m_axis;
  float m_gap = 0;
  TextAlign m_align;
  TextPlace m_place;
  COMPONENT(Line, LayoutGroup, NAMED(m_gap, "gap") NAMED(m_align, "align") NAMED(m_place, "place"))
};

/// Places the children from left to right.
class Row : public Line {
 public:
  Row() : Line(0, TextAlign::Left, TextPlace::Middle) {}
  COMPONENT(Row, Line)
};

/// Places the children from top to bottom.
class Column : public Line {
 public:
  Column() : Line(1, TextAlign::Center, TextPlace::Top) {}
  COMPONENT(Column, Line)
};
