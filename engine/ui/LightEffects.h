#pragma once
// Effects on the graphics of their object that need no picture and no draw call of their own.
#include "engine/ui/Graphic.h"

/// Lets a band of light run over what is opaque, from the left to the right, again and again.
class MovingShine : public VertexEffect {
 public:
  void Modify(Shape& shape) override;
  /// Now.
  void Shine() { m_time = 0; }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  float every = 6;        // seconds from one start to the next; 0 when others say when
  float duration = 0.7f;  // seconds on its way
  float width = 60;       // units
  float m_time = 0;
  bool m_runs = false;
  COMPONENT(MovingShine, VertexEffect, FIELDS(every, duration, width) CALLS(Shine))
};

/// Turns all colours along the rainbow; greys stay.
class HueTurn : public VertexEffect {
 public:
  float degrees() const { return m_degrees; }
  void SetDegrees(float degrees);
  void Modify(Shape& shape) override;

 private:
  float m_degrees = 0;
  COMPONENT(HueTurn, VertexEffect, NAMED(m_degrees, "degrees"))
};
