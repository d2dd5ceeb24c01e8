#pragma once
#include <map>
#include <stdexcept>
#include <string>
#include <typeindex>

#include "engine/base/Injected.h"
#include "engine/base/TypeName.h"
#include "engine/objects/Object.h"

/// Names the interfaces under which a class is bound in addition to its own name: using Interfaces = Implements<IShop, IPriced>;
template <class... I> struct Implements {};

/// Neither the injector nor one of its parents has a binding for the type.
struct InjectorException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Fills the INJECTED members of services, states and components from its bindings, or else from its parent's. It doesn't keep
/// the bound objects alive: once one has been destroyed, an empty handle is injected.
class Injector : public Owner {
 public:
  explicit Injector(const std::string& name, Injector* parent = nullptr);

  /// Binds an object under its class and each of its Interfaces. A later binding of the same type replaces the earlier one.
  template <class T> void Bind(T* object) {
    BindAs<T>(object);
    if constexpr (requires { typename T::Interfaces; }) BindInterfaces(object, typename T::Interfaces{});
  }
  template <class T> void Bind(const Owned<T>& object) { Bind(object.Get()); }
  /// Binds an object under this one type. Null hides the parent's binding, and is injected as an empty handle.
  template <class I> void BindAs(std::type_identity_t<I>* object) { Store(typeid(I), static_cast<void*>(object), KeyOf(object)); }
  /// Binds an object of which the caller only has a handle.
  template <class I> void BindRef(const Ref<I>& object) { Store(typeid(I), object.Get(), object.key()); }

  /// Gives the object bound for a type. Throws InjectorException if there is no binding.
  template <class T> Ref<T> Get() const {
    const Binding& binding = Find(typeid(T));
    return Ref<T>::FromRaw(binding.target, binding.key);
  }
  /// Like Get(), but gives an empty handle if there is no binding, for what some scenes don't have.
  template <class T> Ref<T> TryGet() const {
    const Binding* binding = TryFind(typeid(T));
    return binding ? Ref<T>::FromRaw(binding->target, binding->key) : Ref<T>();
  }

  /// Fills the members of the class, and then those of its base classes. Stops at the first that isn't bound, and throws an
  /// exception that names it.
  template <class T>
  requires(!std::derived_from<T, Component>) void Inject(T& object) { Fill(InjectedMembers<T>(), object, TypeName<T>(), false); }
  void Inject(Component& component) { Fill(component, false); }
  /// Fills only the members that the component's own class declares, not those of its base classes.
  void InjectShallow(Component& component) { Fill(component, true); }
  /// Fills the components of an object and of all below it, children before parents. Objects below an ObjectContext are left to
  /// that one.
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
