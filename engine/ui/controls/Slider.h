#pragma once
#include "engine/base/Signal.h"
#include "engine/objects/Rect.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Control.h"

/// Lets people choose a number by dragging a handle. If it isn't interactable or has no handle, it only shows the number as a
/// bar.
class Slider : public Control, public HandlesDrag {
 public:
  Signal<float> changed;
  float value() const { return m_value; }
  /// Changes the number and raises `changed`. Show() only changes the number. Both keep it between the limits.
  void Set(float value);
  void Show(float value);
  float min() const { return m_min; }
  float max() const { return m_max; }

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
  bool m_whole = false;  // without fractions
  bool m_vertical = false;
  Ref<Object> m_fill;    // the bar; at the highest number it is as long as its parent
  Ref<Object> m_handle;  // moves along its parent
  COMPONENT(Slider, Control,
            FIELDS(changed) NAMED(m_value, "value") NAMED(m_min, "min") NAMED(m_max, "max") NAMED(m_whole, "whole")
                NAMED(m_vertical, "vertical") NAMED(m_fill, "fill") NAMED(m_handle, "handle") CALLS(Set))
};
