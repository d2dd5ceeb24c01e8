#pragma once
// Effects on the graphics of an object. They need no pictures, and no draw calls of their own.
#include "engine/ui/Graphic.h"

/// Lets a band of light run over a graphic from the left to the right, again and again. Only opaque parts shine.
class MovingShine : public VertexEffect {
 public:
  void Modify(Shape& shape) override;
  /// Starts a run now.
  void Shine() { m_time = 0; }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

 private:
  float every = 6;        // seconds from one run to the next; 0 if it runs only when Shine() is called
  float duration = 0.7f;  // seconds that a run takes
  float width = 60;       // of the band, in units
  float m_time = 0;
  bool m_runs = false;
  COMPONENT(MovingShine, VertexEffect, FIELDS(every, duration, width) CALLS(Shine))
};

/// Lets all colours go through the rainbow. Grey, black and white stay.
class HueTurn : public VertexEffect {
 public:
  void SetDegrees(float degrees);
  void Modify(Shape& shape) override;

 private:
  float m_degrees = 0;
  COMPONENT(HueTurn, VertexEffect, NAMED(m_degrees, "degrees"))
};
