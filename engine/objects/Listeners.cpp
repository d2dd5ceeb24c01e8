#include "engine/objects/Listeners.h"

BoundCall Bind(const StoredListener& listener, const BuiltObjects& built) {
  Object* object = built[listener.place];
  if (!object) return {};
  for (Component* component : object->Components()) {
    if (&component->classInfo() != listener.owner) continue;
    std::shared_ptr<void> argument = listener.argument;
    if (listener.argumentPlace >= 0 && built[listener.argumentPlace])
      argument = listener.call->type->fromObject(*built[listener.argumentPlace]);
    return {component, listener.call, std::move(argument)};
  }
  return {};
}
