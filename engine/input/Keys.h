#pragma once
#include <cstdint>
#include <string>

#include "engine/base/Owner.h"

/// A key. Letters and digits are written KeyCode('b'). The numbers are those of SDL.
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
  Keypad1 = 0x40000059,  // the next ones are 2 to 9
  Keypad0 = 0x40000062,
  Control = 0x400000E0,  // here and below, the key on the left side
  Shift = 0x400000E1,
  Alt = 0x400000E2,
};

struct KeyEvent {
  KeyCode key;
  bool shift = false;
  bool control = false;  // or the command key of a Mac
};

/// A component in which people can write. See Input::SetFocus().
struct HandlesText {
  virtual void OnKey(const KeyEvent& event) = 0;
  virtual void OnText(const std::string& text) = 0;
  /// An input method, as for Japanese, has changed the text that it is still composing. It is empty at the end.
  virtual void OnComposing(const std::string& /*text*/) {}
  virtual void OnFocus(bool focused) = 0;

 protected:
  ~HandlesText() = default;
};
