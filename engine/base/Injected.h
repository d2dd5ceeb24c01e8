#pragma once
#include <functional>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/base/Describe.h"
#include "engine/base/Owner.h"
#include "engine/base/TypeName.h"

/// One member that an injector fills; its types are erased, so that a list of them can be walked at run time.
struct InjectedMember {
  std::string name;
  std::type_index type;   // of the interface that is wanted
  std::string typeName;   // both readable, for messages
  std::string className;  // that declares the member
  bool own;               // declared by the class itself, not by a base
  /// `object` points to the described class, `target` to the interface.
  std::function<void(void* object, void* target, Key key)> set;
};

/// The injected members of class T: its own first, then each base's.
template <class T> class InjectedCollector {
 public:
  static std::vector<InjectedMember> Collect() {
    InjectedCollector collector;
    T::Describe(collector);
    return collector.Take();
  }
  template <class B> void Base() {
    InjectedCollector base;
    B::Describe(base);
    m_inherited = base.Take();
  }
  template <class M> void Field(const char*, M) {}
  template <class M> void Call(const char*, M) {}
  template <class S, class I> void Inject(const char* name, Ref<I> S::*member) {
    auto set = [member](void* object, void* target, Key key) { static_cast<T*>(object)->*member = Ref<I>::FromRaw(target, key); };
    m_own.push_back({name, typeid(I), TypeName<I>(), TypeName<S>(), std::is_same_v<S, T>, set});
  }

 private:
  std::vector<InjectedMember> Take() {
    m_own.insert(m_own.end(), m_inherited.begin(), m_inherited.end());
    return std::move(m_own);
  }
  std::vector<InjectedMember> m_own;
  std::vector<InjectedMember> m_inherited;
};

template <class T> const std::vector<InjectedMember>& InjectedMembers() {
  static const std::vector<InjectedMember> members = InjectedCollector<T>::Collect();
  return members;
}
