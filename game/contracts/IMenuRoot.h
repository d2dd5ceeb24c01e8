#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"

/// The root of the menu's scene, found by this interface where there is one.
class IMenuRoot {
 public:
  virtual ~IMenuRoot() = default;
  /// Something of the menu was clicked, let go or picked up.
  Signal<PointerEvent> UIElementTouchedEvent;
};
