#pragma once
// Registers component classes: each folder's classes.cpp has one function that calls RegisterClasses<A, B, C>().
// Heavy to compile; nobody else includes this but tests with classes of their own.
#include "engine/base/Injected.h"
#include "engine/objects/Class.h"
#include "engine/objects/Listeners.h"
#include "engine/objects/TemplateReader.h"

template <class T> const ClassInfo& RegisterClass();

/// Fills a ClassInfo from the description of class C.
template <class C> struct ClassCollector {
  ClassInfo& info;

  template <class B> void Base() {
    if constexpr (!std::is_same_v<B, Component>) {
      ClassCollector base{info};
      B::Describe(base);
    }
  }
  template <class S, class I> void Inject(const char*, Ref<I> S::*) {}

  template <class S, class T> void Field(const char* name, T S::*member) {
    if constexpr (isSignal<T>) {
      info.fields.push_back(
          {name, [member](std::string_view text, TemplateReader& reader) { return ReadListeners(text, reader, member); }});
    } else {
      info.fields.push_back({name,
                             [member](std::string_view text, TemplateReader& reader) -> Setter {
                               auto set = MemberText<T>::Read(text, reader);
                               if (!set) return {};
                               return [member, set = std::move(set)](Component& component, const BuiltObjects& built) {
                                 set(static_cast<C&>(component).*member, built);
                               };
                             },
                             typeid(T), [member](Component& c) -> void* { return &(static_cast<C&>(c).*member); }});
    }
  }
  template <class S, class... A>
  static Setter ReadListeners(std::string_view text, TemplateReader& reader, Signal<A...> S::*signal) {
    std::vector<StoredListener> listeners = reader.ReadListeners(text, SignalArgument<A...>::Type());
    return [signal, listeners = std::move(listeners)](Component& component, const BuiltObjects& built) {
      for (const StoredListener& listener : listeners) Connect(static_cast<C&>(component).*signal, listener, built);
    };
  }

  template <class S, class R> void Call(const char* name, R (S::*operation)()) {
    info.calls.push_back(
        {name, typeid(void), [operation](Component& c, const void*) { (void)(static_cast<C&>(c).*operation)(); }, {}, {}});
  }
  template <class S, class R, class A> void Call(const char* name, R (S::*operation)(A)) {
    using Value = std::decay_t<A>;
    ClassCall& call = info.calls.emplace_back(ClassCall{name, typeid(Value), {}, {}, {}});
    call.run = [operation](Component& component, const void* argument) {
      (void)(static_cast<C&>(component).*operation)(*static_cast<const Value*>(argument));
    };
    if constexpr (isRef<Value>) {
      call.fromObject = [](Object& object) -> std::shared_ptr<void> { return std::make_shared<Value>(RefTo<Value>(object)); };
    } else {
      call.read = [](std::string_view text, std::string& mistake) -> std::shared_ptr<void> {
        auto value = std::make_shared<Value>();
        mistake = FromText(text, *value);
        return mistake.empty() ? value : nullptr;
      };
    }
  }

  template <class... N> void Require(Neighbours<N...>) { (info.required.push_back(&RegisterClass<N>()), ...); }
};

template <class T> const ClassInfo& RegisterClass() {
  if (const ClassInfo* known = ClassRegistry::Find(typeid(T))) return *known;
  ClassInfo& info = ClassRegistry::Add(T::className, typeid(T));
  info.order = T::order;
  info.single = T::single;
  info.updates = T::updates;
  info.lateUpdates = T::lateUpdates;
  info.make = []() -> Component* { return new T; };
  info.injected = &InjectedMembers<T>();
  info.self = [](Component& component) -> void* { return static_cast<T*>(&component); };
  info.servesFor = [](Component& component) { return dynamic_cast<T*>(&component) != nullptr; };
  if constexpr (requires { typename T::ServedBy; })
    info.servesFor = [](Component& component) { return dynamic_cast<typename T::ServedBy*>(&component) != nullptr; };
  ClassCollector<T> collector{info};
  T::Describe(collector);
  collector.Require(typename T::Required{});
  return info;
}

template <class... C> void RegisterClasses() { (RegisterClass<C>(), ...); }
