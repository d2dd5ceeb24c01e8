#pragma once
#include "engine/ui/Canvas.h"

/// Moves its object sideways until it lies within a rectangle, each time it is switched on.
class UIFitInRect : public Component {
 public:
  void SetContainer(Ref<Object> room) { container = room; }

 protected:
  void OnCreate() override { m_originalPosition = object->rect()->position(); }
  void OnEnable() override;

 private:
  Ref<Object> container;  // none: the nearest canvas
  float margin = 15;      // kept free where it was moved
  Vec2 m_originalPosition{0, 0};
  COMPONENT(UIFitInRect, Component, FIELDS(container, margin))
};
