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
  Vec2 delta{0, 0};  // the movement since the last event of this press; for Wheel the number of steps
  bool dragging = false;
  bool clicks = false;    // for Up: the finger is still on what it pressed, so a Click follows
  Ref<Object> pressed{};  // the uppermost object where the press began
  Ref<Object> below{};    // the uppermost object where the pointer is now
};

// A component that wants pointer events implements some of these. An event goes to the object that was hit, or to the nearest
// above that handles this kind, and there to all enabled components.

struct HandlesPress {
  virtual void OnPointerDown(const PointerEvent&) {}
  /// Called wherever the finger is by now.
  virtual void OnPointerUp(const PointerEvent&) {}

 protected:
  ~HandlesPress() = default;
};

/// There is a click only if press and release hit the same object, and the press hasn't become a drag.
struct HandlesClick {
  virtual void OnPointerClick(const PointerEvent&) = 0;

 protected:
  ~HandlesClick() = default;
};

struct HandlesDrag {
  /// Here `delta` is the whole movement since the press.
  virtual void OnBeginDrag(const PointerEvent&) {}
  virtual void OnDrag(const PointerEvent&) {}
  /// Called after OnPointerUp.
  virtual void OnEndDrag(const PointerEvent&) {}

 protected:
  ~HandlesDrag() = default;
};

struct HandlesWheel {
  virtual void OnWheel(const PointerEvent&) = 0;

 protected:
  ~HandlesWheel() = default;
};
