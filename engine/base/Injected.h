#pragma once
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Owner.h"

/// One member that an injector fills; its types are erased, so that a list of them can be walked at run time.
struct InjectedMember {
  std::string_view name;
  const std::type_info* type;  // of the interface that is wanted
  bool own;                    // declared by the class itself, not by a base
  char Owner::*place;          // no char: only where the Ref is
  void (*set)(void* ref, void* target, Key key);
  void Set(Owner& object, void* target, Key key) const { set(&(object.*place), target, key); }
};

/// Visits a description for its injected members: the class's own first, then each base's.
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
