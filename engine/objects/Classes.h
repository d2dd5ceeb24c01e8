#pragma once
// Registers component classes: each folder's classes.cpp has one function that calls RegisterClasses<A, B, C>().
// It is slow to compile, so include it only there and in tests that have classes of their own.
#include <bit>
#include <tuple>

#include "engine/objects/Class.h"
#include "engine/objects/Listeners.h"
#include "engine/objects/TemplateReader.h"

template <class T> const ClassInfo& RegisterClass();

template <class... A> struct MemberText<Signal<A...>> {
  static MemberSetter Read(std::string_view text, TemplateReader& reader) {
    std::vector<StoredListener> listeners = reader.ReadListeners(text, SignalArgument<A...>::Type());
    return SetterFor<Signal<A...>>([listeners = std::move(listeners)](Signal<A...>& signal, const BuiltObjects& built) {
      for (const StoredListener& listener : listeners) Connect(signal, listener, built);
    });
  }
};

template <class T> constexpr bool (*UnsetTest())(const void*) {
  if constexpr (isRef<T>)
    return [](const void* member) { return !*static_cast<const T*>(member); };
  else
    return nullptr;
}
template <class T> inline constexpr MemberType memberType{typeid(T), MemberText<T>::Read, UnsetTest<T>()};

/// An operation of a component that gives R and takes A, or nothing without it.
template <class R, class... A> struct CallOf {
  using Value = std::decay_t<typename std::tuple_element<0, std::tuple<A..., void>>::type>;
  static void Run(Component& component, CallType::Operation any, const void* argument) {
    auto operation = std::bit_cast<R (Component::*)(A...)>(any);
    if constexpr (sizeof...(A) == 0)
      (void)(component.*operation)();
    else
      (void)(component.*operation)(*static_cast<const Value*>(argument));
  }
  static std::shared_ptr<void> Read(std::string_view text, std::string& mistake) {
    auto value = std::make_shared<Value>();
    mistake = FromText(text, *value);
    return mistake.empty() ? value : nullptr;
  }
  static std::shared_ptr<void> FromObject(Object& object) { return std::make_shared<Value>(RefTo<Value>(object)); }
  static constexpr CallType Make() {
    if constexpr (sizeof...(A) == 0)
      return {typeid(void), Run, nullptr, nullptr};
    else if constexpr (isRef<Value>)
      return {typeid(Value), Run, nullptr, FromObject};
    else
      return {typeid(Value), Run, Read, nullptr};
  }
  static constexpr CallType type = Make();
};

/// Fills a ClassInfo from the description of a class and of its bases. Adds plain data only: whatever is made for each
/// member of each class is compiled a thousand times.
struct ClassCollector : InjectedCollector {
  ClassInfo& info;
  explicit ClassCollector(ClassInfo& i) : info(i) {}

  template <class B> void Base() {
    B::Describe(*this);
    BaseDone();
  }
  template <class S, class T> void Field(const char* name, T S::*member) {
    AddField({name, &memberType<T>, &typeid(S), reinterpret_cast<char Component::*>(static_cast<T Component::*>(member))});
  }
  template <class S, class R, class... A> void Call(const char* name, R (S::*operation)(A...)) {
    AddCall({name, &CallOf<R, A...>::type, std::bit_cast<CallType::Operation>(static_cast<R (Component::*)(A...)>(operation))});
  }
  template <class... N> void Require(Neighbours<N...>) { (info.required.push_back(&RegisterClass<N>()), ...); }

 private:
  void AddField(const ClassField& field);
  void AddCall(const ClassCall& call);
};

template <class T> const ClassInfo& RegisterClass() {
  if (const ClassInfo* known = ClassRegistry::Find(typeid(T))) return *known;
  ClassInfo& info = ClassRegistry::Add(T::className, typeid(T));
  info.order = T::order;
  info.single = T::single;
  info.updates = T::updates;
  info.lateUpdates = T::lateUpdates;
  info.make = []() -> Component* { return new T; };
  info.servesFor = [](Component& component) { return dynamic_cast<T*>(&component) != nullptr; };
  if constexpr (requires { typename T::ServedBy; })
    info.servesFor = [](Component& component) { return dynamic_cast<typename T::ServedBy*>(&component) != nullptr; };
  ClassCollector collector(info);
  T::Describe(collector);
  info.injected = std::move(collector.members);
  collector.Require(typename T::Required{});
  return info;
}

template <class... C> void RegisterClasses() { (RegisterClass<C>(), ...); }
