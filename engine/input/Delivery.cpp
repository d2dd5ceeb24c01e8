#include "engine/input/Delivery.h"

#include "engine/base/Failure.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"

namespace {
/// Whether the component can handle this event. If there is one, it is handed over.
template <class H> bool Handle(Component& component, const PointerEvent* event, void (H::*operation)(const PointerEvent&)) {
  H* handler = dynamic_cast<H*>(&component);
  if (handler && event) (handler->*operation)(*event);
  return handler != nullptr;
}

bool Handle(Component& component, PointerEvent::Kind kind, const PointerEvent* event) {
  switch (kind) {
    case PointerEvent::Kind::Down: return Handle(component, event, &HandlesPress::OnPointerDown);
    case PointerEvent::Kind::Up: return Handle(component, event, &HandlesPress::OnPointerUp);
    case PointerEvent::Kind::Click: return Handle(component, event, &HandlesClick::OnPointerClick);
    case PointerEvent::Kind::BeginDrag: return Handle(component, event, &HandlesDrag::OnBeginDrag);
    case PointerEvent::Kind::Drag: return Handle(component, event, &HandlesDrag::OnDrag);
    case PointerEvent::Kind::EndDrag: return Handle(component, event, &HandlesDrag::OnEndDrag);
    case PointerEvent::Kind::Wheel: return Handle(component, event, &HandlesWheel::OnWheel);
  }
  return false;
}
}  // namespace

Object* HandlerOf(PointerEvent::Kind kind, Object* object) {
  for (; object; object = object->parent())
    for (Component* component : object->Components())
      if (component->IsAwake() && Handle(*component, kind, nullptr)) return object;
  return nullptr;
}

void Send(const PointerEvent& event, Object& object) {
  for (Component* component : object.Components()) {
    if (component->Ended() || !component->IsAwake()) continue;
    try {
      Handle(*component, event.kind, &event);
    } catch (...) {
      ReportFailure(std::current_exception(), component->LogName() + ", handling a pointer");
    }
  }
}

bool Forward(const PointerEvent& event, Object& object) {
  Object* handler = HandlerOf(event.kind, &object);
  if (handler) Send(event, *handler);
  return handler != nullptr;
}

bool Click(Object& object) {
  PointerEvent event;
  event.position = event.pressPosition = Pointer().position;
  event.pressed = event.below = &object;
  return Forward(event, object);
}
