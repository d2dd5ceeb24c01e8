#pragma once
// Listeners that templates connect: an operation of a component, called by name.
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"

/// What stands in a template as "Operation(argument)".
struct StoredListener {
  int place = 0;  // of the component's object in the template
  const ClassInfo* owner = nullptr;
  const ClassCall* call = nullptr;
  std::shared_ptr<void> argument;  // null if the operation takes none, or gets the signal's own value
  int argumentPlace = -1;          // of the object in the template, if the argument refers to one
};

template <class T> inline constexpr bool isRef = false;
template <class T> inline constexpr bool isRef<Ref<T>> = true;

/// Makes a Ref<Object> of the object itself, and any other Ref<T> of its first component that is a T.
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

/// The type of a signal's value, if it has exactly one; otherwise void. An operation that takes this type can get the value.
template <class... A> struct SignalArgument {
  static std::type_index Type() { return typeid(void); }
};
template <class A> struct SignalArgument<A> {
  static std::type_index Type() { return typeid(std::decay_t<A>); }
};

/// The objects of a new copy by their places in the template. Place 0 is the root of the template that the setter stands in.
struct BuiltObjects {
  Object* const* objects;
  Object* operator[](int place) const { return objects[place]; }
};

/// A stored listener as it is called in one copy of the template.
struct BoundCall {
  Component* component = nullptr;  // null if this copy lacks it, or lacks the object that is the argument
  const ClassCall* call = nullptr;
  std::shared_ptr<void> argument;  // null if the operation takes none, or gets the signal's own value
};
BoundCall Bind(const StoredListener& listener, const BuiltObjects& built);

template <class... A> void Connect(Signal<A...>& signal, const StoredListener& listener, const BuiltObjects& built) {
  BoundCall bound = Bind(listener, built);
  if (!bound.component) return;
  signal.ConnectStored(bound.component, [bound](A... values) {
    const void* own[] = {&values..., nullptr};  // an operation without an argument of its own reads the first
    bound.call->Run(*bound.component, bound.argument ? bound.argument.get() : own[0]);
  });
}
