#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Owner.h"

/// Letters and digits are their small characters: KeyCode('b'). The numbers are SDL's.
enum class KeyCode : int32_t {
  Backspace = 8,
  Tab = 9,
  Enter = 13,
  Escape = 27,  // "back" on a phone
  Space = 32,
  Delete = 127,
  Home = 0x4000004A,
  End = 0x4000004D,
  Right = 0x4000004F,
  Left = 0x40000050,
  Down = 0x40000051,
  Up = 0x40000052,
  KeypadEnter = 0x40000058,
  Keypad1 = 0x40000059,  // to 9
  Keypad0 = 0x40000062,
  Control = 0x400000E0,  // the left ones
  Shift = 0x400000E1,
  Alt = 0x400000E2,
};

struct KeyEvent {
  KeyCode key;
  bool shift = false;
  bool control = false;  // or the command key
};

/// A text field, as the keyboard sees it. While one has the focus, Keys() is silent for everybody else.
struct HandlesText {
  virtual void OnKey(const KeyEvent& event) = 0;
  virtual void OnText(const std::string& text) = 0;
  /// What an input method is still putting together; empty when it is done or dropped.
  virtual void OnComposing(const std::string& /*text*/) {}
  virtual void OnFocus(bool focused) = 0;

 protected:
  ~HandlesText() = default;
};
