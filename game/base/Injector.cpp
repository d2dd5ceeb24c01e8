#include "game/base/Injector.h"

#include "engine/base/Format.h"
#include "game/base/Contexts.h"

Injector::Injector(const std::string& name, Injector* parent) : m_parent(parent) {
  static int lastId = 0;
  m_name = name + "(" + std::to_string(++lastId) + ")";
  BindAs<Injector>(this);
}

const Injector::Binding* Injector::TryFind(std::type_index type) const {
  if (auto own = m_bindings.find(type); own != m_bindings.end()) return &own->second;
  return m_parent ? m_parent->TryFind(type) : nullptr;
}

const Injector::Binding& Injector::Find(const std::type_info& type) const {
  if (const Binding* binding = TryFind(type)) return *binding;
  const Injector* last = this;
  while (last->m_parent) last = last->m_parent.Get();
  throw InjectorException("Could not get " + TypeName(type) + " from injector " + last->m_name);
}

void Injector::Fill(const std::vector<InjectedMember>& members, Owner& object, const std::string& objectName,
                    bool shallow) const {
  for (const InjectedMember& member : members) {
    if (shallow && !member.own) continue;
    try {
      const Binding& binding = Find(*member.type);
      member.Set(object, binding.target, binding.key);
    } catch (const InjectorException& failure) {
      throw std::runtime_error(FormatText("Error Injecting object's ({0}) field {1} of type {2}: {3}", objectName, member.name,
                                          TypeName(*member.type), failure.what()));
    }
  }
}

void Injector::Fill(Component& component, bool shallow) const {
  const ClassInfo& info = component.classInfo();
  if (!info.injected.empty()) Fill(info.injected, component, component.LogName(), shallow);
}

void Injector::InjectAllComponents(Object& root, const Component* excluded) {
  ObjectContext* context = root.Get<ObjectContext>();
  if (context && context != excluded) return Inject(*context);
  for (Object* child : root.Children()) InjectAllComponents(*child, excluded);
  for (Component* component : root.Components())
    if (component != excluded) Inject(*component);
}
