#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Over a figure on a stage: a drag turns it, and a tap is told.
class TrainerTurn : public Component, public HandlesDrag, public HandlesClick {
 public:
  Signal<> clicked;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override { clicked(); }
  /// Back to how it stood.
  void Face();

 private:
  Ref<Object> figure;
  float rest = 172;               // degrees
  float degreesForAScreen = 500;  // of a drag over its whole width
  float m_degrees = 0;
  COMPONENT(TrainerTurn, Component, FIELDS(clicked, figure, rest, degreesForAScreen))
};
