#pragma once
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Owner.h"

/// A member that the injector sets. It has the same form for all classes, so that there can be a list of them.
struct InjectedMember {
  std::string_view name;
  const std::type_info* type;  // the interface that it refers to
  bool own;                    // false for a member of a base class
  char Owner::*place;          // where the Ref lies; it isn't a char
  void (*set)(void* ref, void* target, Key key);
  void Set(Owner& object, void* target, Key key) const { set(&(object.*place), target, key); }
};

/// Lists the injected members of a class: first its own, then those of its base classes.
class InjectedCollector {
 public:
  std::vector<InjectedMember> members;

  template <class B> void Base() {
    B::Describe(*this);
    BaseDone();
  }
  void Field(const char*, ...) {}
  void Call(const char*, ...) {}
  template <class S, class I> void Inject(const char* name, Ref<I> S::*member) {
    Add({name, &typeid(I), true, reinterpret_cast<char Owner::*>(static_cast<Ref<I> Owner::*>(member)), SetRef<I>});
  }

 protected:
  void BaseDone();

 private:
  template <class I> static void SetRef(void* ref, void* target, Key key) {
    *static_cast<Ref<I>*>(ref) = Ref<I>::FromRaw(target, key);
  }
  void Add(const InjectedMember& member);
  size_t m_own = 0;
};

template <class T> const std::vector<InjectedMember>& InjectedMembers() {
  static const std::vector<InjectedMember> members = [] {
    InjectedCollector collector;
    T::Describe(collector);
    return std::move(collector.members);
  }();
  return members;
}
