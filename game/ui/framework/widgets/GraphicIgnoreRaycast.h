#pragma once
#include "engine/ui/Canvas.h"

/// Lets all touches of its object through to what lies behind.
class GraphicIgnoreRaycast : public Component, public HitFilter {
 public:
  bool AcceptsHit(Vec2) const override { return false; }
  COMPONENT(GraphicIgnoreRaycast, Component)
};
