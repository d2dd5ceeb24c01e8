#include "engine/objects/Listeners.h"

BoundCall Bind(const StoredListener& listener, const BuiltObjects& built) {
  Object* object = built[listener.place];
  if (!object) return {};
  for (Component* component : object->Components()) {
    if (&component->classInfo() != listener.owner) continue;
    if (listener.argumentPlace < 0) return {component, listener.call, listener.argument};
    Object* named = built[listener.argumentPlace];
    if (!named) return {};
    return {component, listener.call, listener.call->type->fromObject(*named)};
  }
  return {};
}
