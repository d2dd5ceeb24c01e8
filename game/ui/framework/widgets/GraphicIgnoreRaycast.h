#pragma once
#include "engine/ui/Canvas.h"

/// Lets touches pass through its object to what is behind it.
class GraphicIgnoreRaycast : public Component, public HitFilter {
 public:
  bool AcceptsHit(Vec2) const override { return false; }
  COMPONENT(GraphicIgnoreRaycast, Component)
};
