#pragma once
// Listeners that templates connect: an operation of a component, called by name.
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"

/// "Operation(argument)" of a component in a template.
struct StoredListener {
  int place = 0;  // of the object in the template
  const ClassInfo* owner = nullptr;
  const ClassCall* call = nullptr;
  std::shared_ptr<void> argument;  // none: the operation takes none, or the signal's own value
  int argumentPlace = -1;          // of the object that the argument refers to
};

template <class T> inline constexpr bool isRef = false;
template <class T> inline constexpr bool isRef<Ref<T>> = true;

/// A Ref<T> to an object, or to its first component that is a T.
template <class R> R RefTo(Object& object);
template <class T> Ref<T> RefToComponent(Object& object) {
  if constexpr (std::is_same_v<T, Object>) {
    return &object;
  } else {
    for (Component* component : object.Components())
      if (T* found = dynamic_cast<T*>(component)) return Ref<T>::FromRaw(found, component->key());
    return {};
  }
}
template <class R> R RefTo(Object& object) {
  return []<class T>(Ref<T>*, Object& o) { return RefToComponent<T>(o); }(static_cast<R*>(nullptr), object);
}

/// The type of value that an operation must take to get the signal's own; void for none or several.
template <class... A> struct SignalArgument {
  static std::type_index Type() { return typeid(void); }
};
template <class A> struct SignalArgument<A> {
  static std::type_index Type() { return typeid(std::decay_t<A>); }
};

/// The objects of one copy, as setters see them: place 0 is the root of the template that the setter was read in.
struct BuiltObjects {
  Object* const* objects;
  Object* operator[](int place) const { return objects[place]; }
};

/// A stored listener in one copy.
struct BoundCall {
  Component* component = nullptr;  // none: it, or the object that it is told, isn't in this copy
  const ClassCall* call = nullptr;
  std::shared_ptr<void> argument;  // none: the operation takes none, or the signal's own value
};
BoundCall Bind(const StoredListener& listener, const BuiltObjects& built);

template <class... A> void Connect(Signal<A...>& signal, const StoredListener& listener, const BuiltObjects& built) {
  BoundCall bound = Bind(listener, built);
  if (!bound.component) return;
  signal.ConnectStored(bound.component, [bound](A... values) {
    const void* own[] = {&values..., nullptr};  // used only by operations that take the signal's one value
    bound.call->Run(*bound.component, bound.argument ? bound.argument.get() : own[0]);
  });
}
