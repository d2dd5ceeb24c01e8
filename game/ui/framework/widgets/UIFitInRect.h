#pragma once
#include "engine/ui/Canvas.h"

/// Moves its object sideways into a rectangle whenever it is switched on.
class UIFitInRect : public Component {
 public:
  void SetContainer(Ref<Object> room) { container = room; }

 protected:
  void OnCreate() override { m_originalPosition = object->rect()->position(); }
  void OnEnable() override;

 private:
  Ref<Object> container;  // if it isn't set, the nearest canvas is used
  float margin = 15;      // distance from the container's edge
  Vec2 m_originalPosition{0, 0};
  COMPONENT(UIFitInRect, Component, FIELDS(container, margin))
};
