#pragma once
#include "engine/base/Signal.h"
#include "engine/ui/controls/Control.h"

class Button : public Control, public HandlesClick {
 public:
  Signal<> click;
  void OnPointerClick(const PointerEvent&) override {
    if (Reacts()) click();
  }
  COMPONENT(Button, Control, FIELDS(click))
};

/// A switch that is on or off.
class Toggle : public Control, public HandlesClick {
 public:
  Signal<bool> changed;
  bool value() const { return m_value; }
  /// Changes the value and raises `changed`. Show() only changes the value.
  void Set(bool value);
  void Show(bool value);
  void OnPointerClick(const PointerEvent&) override {
    if (Reacts()) Set(!m_value);
  }

 protected:
  void OnCreate() override;

 private:
  bool m_value = false;
  Ref<Object> m_mark;   // visible while it is on
  Ref<Object> m_blank;  // visible while it is off
  COMPONENT(Toggle, Control, FIELDS(changed) NAMED(m_value, "value") NAMED(m_mark, "mark") NAMED(m_blank, "blank") CALLS(Set))
};
