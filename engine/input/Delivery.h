#pragma once
#include "engine/input/PointerEvent.h"

/// The nearest object at or above this one with an enabled component that handles the kind; none if there is none.
Object* HandlerOf(PointerEvent::Kind kind, Object* object);
/// To every enabled component of the object that handles the event's kind. Their flags are looked at one by one, since a
/// handler may switch its neighbours.
void Send(const PointerEvent& event, Object& object);
