#pragma once
#include "engine/base/Math.h"
#include "engine/base/Owner.h"

class Object;

/// What a finger or the mouse does. Points are pixels of the screen, from its lower left corner.
struct PointerEvent {
  enum class Kind { Down, Up, Click, BeginDrag, Drag, EndDrag, Wheel };
  Kind kind = Kind::Click;
  int finger = 0;  // the mouse is finger 0
  Vec2 position{0, 0};
  Vec2 pressPosition{0, 0};
  Vec2 delta{0, 0};  // since the last event of this press; for Wheel the steps turned
  bool dragging = false;
  Ref<Object> pressed{};  // what the press hit, whoever handles it
  Ref<Object> below{};    // what lies under the pointer now
};

// Components that want pointer events implement one of these. An event goes to the nearest object at or above the hit
// that handles its kind, and there to every enabled component in component order.

struct HandlesPress {
  virtual void OnPointerDown(const PointerEvent&) {}
  /// Wherever the finger is by now.
  virtual void OnPointerUp(const PointerEvent&) {}

 protected:
  ~HandlesPress() = default;
};

/// Only when press and release meet the same object, and the press never became a drag.
struct HandlesClick {
  virtual void OnPointerClick(const PointerEvent&) = 0;

 protected:
  ~HandlesClick() = default;
};

struct HandlesDrag {
  /// `delta` is the whole movement since the press.
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  /// After OnPointerUp.
  virtual void OnEndDrag(const PointerEvent&) {}

 protected:
  ~HandlesDrag() = default;
};

struct HandlesWheel {
  virtual void OnWheel(const PointerEvent&) = 0;

 protected:
  ~HandlesWheel() = default;
};
