#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"
#include "engine/objects/Object.h"

/// Covers a figure on a stage. A drag turns the figure, and a tap is reported.
class TrainerTurn : public Component, public HandlesDrag, public HandlesClick {
 public:
  Signal<> clicked;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override { clicked(); }
  /// Turns the figure back to where it looked at first.
  void Face();

 private:
  Ref<Object> figure;
  float rest = 172;               // in degrees
  float degreesForAScreen = 500;  // for a drag across the whole screen
  float m_degrees = 0;
  COMPONENT(TrainerTurn, Component, FIELDS(clicked, figure, rest, degreesForAScreen))
};
