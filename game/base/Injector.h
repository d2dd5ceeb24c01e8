#pragma once
#include <map>
#include <stdexcept>
#include <string>
#include <typeindex>

#include "engine/base/Injected.h"
#include "engine/base/TypeName.h"
#include "engine/objects/Object.h"

/// The interfaces under which a class is bound beside its own name: using Interfaces = Implements<IShop, IPriced>;
template <class... I> struct Implements {};

/// No binding anywhere in the chain.
struct InjectorException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Fills the injected members of services, states and components (INJECTED in their description) from its bindings, then
/// from its parent's. Holds nothing alive: who was bound and has ended reads as none.
class Injector : public Owner {
 public:
  explicit Injector(const std::string& name, Injector* parent = nullptr);

  /// Under the class and each of its Interfaces. A later binding of the same key replaces the earlier one.
  template <class T> void Bind(T* object) {
    BindAs<T>(object);
    if constexpr (requires { typename T::Interfaces; }) BindInterfaces(object, typename T::Interfaces{});
  }
  template <class T> void Bind(const Owned<T>& object) { Bind(object.Get()); }
  /// Under this one type; null answers as none and hides the parent's binding.
  template <class I> void BindAs(std::type_identity_t<I>* object) { Store(typeid(I), static_cast<void*>(object), KeyOf(object)); }
  /// An interface that someone else's Ref gives.
  template <class I> void BindRef(const Ref<I>& object) { Store(typeid(I), object.Get(), object.key()); }

  /// Throws InjectorException without a binding in the chain.
  template <class T> Ref<T> Get() const {
    const Binding& binding = Find(typeid(T));
    return Ref<T>::FromRaw(binding.target, binding.key);
  }
  /// None instead of the exception, for what a scene may lack.
  template <class T> Ref<T> TryGet() const {
    const Binding* binding = TryFind(typeid(T));
    return binding ? Ref<T>::FromRaw(binding->target, binding->key) : Ref<T>();
  }

  /// Its own members first, then each base's. The first failure ends it, naming class, member and type.
  template <class T>
  requires(!std::derived_from<T, Component>) void Inject(T& object) { Fill(InjectedMembers<T>(), object, TypeName<T>(), false); }
  void Inject(Component& component) { Fill(component, false); }
  /// Only the members that the component's own class declares.
  void InjectShallow(Component& component) { Fill(component, true); }
  /// Every component at and below the root, children before parents; an object context takes care of its own subtree.
  void InjectAllComponents(Object& root, const Component* excluded = nullptr);

  const std::string& name() const { return m_name; }

 private:
  struct Binding {
    void* target = nullptr;
    Key key;
  };
  template <class T> static Key KeyOf(T* object) {
    if constexpr (std::derived_from<T, Owner>)
      return object ? object->key() : Key{};
    else
      return object ? dynamic_cast<Owner&>(*object).key() : Key{};
  }
  template <class T, class... I> void BindInterfaces(T* object, Implements<I...>) { (BindAs<I>(object), ...); }
  void Store(std::type_index type, void* target, Key key) { m_bindings[type] = {target, key}; }
  const Binding* TryFind(std::type_index type) const;
  const Binding& Find(const std::type_info& type) const;
  void Fill(const std::vector<InjectedMember>& members, Owner& object, const std::string& objectName, bool shallow) const;
  void Fill(Component& component, bool shallow) const;

  std::string m_name;
  Ref<Injector> m_parent;
  std::map<std::type_index, Binding> m_bindings;
};
