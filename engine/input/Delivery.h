#pragma once
#include "engine/input/PointerEvent.h"

/// Finds who gets such an event: this object or the nearest above that has an enabled component for it. Null if there is none.
Object* HandlerOf(PointerEvent::Kind kind, Object* object);
/// Gives an event to all components of the object that handle its kind. Each must still be enabled when its turn comes.
void Send(const PointerEvent& event, Object& object);
