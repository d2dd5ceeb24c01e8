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

/// On or off.
class Toggle : public Control, public HandlesClick {
 public:
  Signal<bool> changed;
  bool value() const { return m_value; }
  /// Raises `changed` if it is another value; Show doesn't.
  void Set(bool value);
  void Show(bool value);
  void OnPointerClick(const PointerEvent&) override {
    if (Reacts()) Set(!m_value);
  }

 protected:
  void OnCreate() override;

 private:
  bool m_value = false;
  Ref<Object> m_mark;   // shows while it is on
  Ref<Object> m_blank;  // shows while it is off
  COMPONENT(Toggle, Control, FIELDS(changed) NAMED(m_value, "value") NAMED(m_mark, "mark") NAMED(m_blank, "blank") CALLS(Set))
};
