#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Rect.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Control.h"

/// A value between two others, chosen by dragging; not interactable or without a handle it serves as a bar.
class Slider : public Control, public HandlesDrag {
 public:
  Signal<float> changed;
  float value() const { return m_value; }
  /// Raises `changed` if it is another value; Show doesn't. Both keep to the limits.
  void Set(float value);
  void Show(float value);
  float min() const { return m_min; }
  float max() const { return m_max; }
  void SetLimits(float min, float max);

  void OnPointerDown(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override { Follow(event); }
  void OnDrag(const PointerEvent& event) override { Follow(event); }

 protected:
  void OnCreate() override;

 private:
  float Fitting(float value) const;
  void Follow(const PointerEvent& event);
  void PlaceParts();

  float m_value = 0;
  float m_min = 0;
  float m_max = 1;
  bool m_whole = false;  // whole numbers only
  bool m_vertical = false;
  Ref<Object> m_fill;    // its parent's rectangle is the full length
  Ref<Object> m_handle;  // stands at the value, within its parent's rectangle
  COMPONENT(Slider, Control,
            FIELDS(changed) NAMED(m_value, "value") NAMED(m_min, "min") NAMED(m_max, "max") NAMED(m_whole, "whole")
                NAMED(m_vertical, "vertical") NAMED(m_fill, "fill") NAMED(m_handle, "handle") CALLS(Set))
};
