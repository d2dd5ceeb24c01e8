#pragma once
#include "engine/base/Signal.h"
#include "engine/input/PointerEvent.h"

/// The root of the menu's scene. Other scenes have none.
class IMenuRoot {
 public:
  virtual ~IMenuRoot() = default;
  /// The player has clicked, released or begun to drag something in the menu.
  Signal<PointerEvent> UIElementTouchedEvent;
};
