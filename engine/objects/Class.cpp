/*
 * Keeps a ClassInfo for each registered component class and finds it by name or by type.
 * RegisterClass calls Add and then fills in the entry it gets back. Entries are not removed here,
 * and each has its own allocation, so pointers to them hold while the registry grows. Each entry
 * also lists its living components, through Enter and Leave.
 */
#include "engine/objects/Class.h"

#include <map>
#include <stdexcept>
#include <unordered_map>

#include "engine/base/Find.h"
#include "engine/base/TypeName.h"
#include "engine/objects/Component.h"

namespace {
// The list owns the entries, and both maps merely point to them.
struct Registry {
  std::vector<std::unique_ptr<ClassInfo>> all;
  std::map<std::string, const ClassInfo*, std::less<>> byName;
  std::unordered_map<std::type_index, const ClassInfo*> byType;
};
Registry& TheRegistry() {
  static Registry registry;
  return registry;
}
}  // namespace

// Constructor and destructor stand here because the header only declares Component, and deleting
// m_sample needs the whole class.
ClassInfo::ClassInfo(std::type_index t) : type(t) {}
ClassInfo::~ClassInfo() = default;

// The char is only a pretence. The caller must cast the result to the type that the field's
// MemberType names.
void* ClassField::In(Component& component) const { return &(component.*place); }

// Searches from the back, where derived classes add theirs, so that their member wins over a
// base's of the same name.
const ClassField* ClassInfo::Field(std::string_view fieldName) const {
  for (auto field = fields.rbegin(); field != fields.rend(); ++field)
    if (field->name == fieldName) return &*field;
  return nullptr;
}

const ClassCall* ClassInfo::Call(std::string_view callName) const {
  for (auto call = calls.rbegin(); call != calls.rend(); ++call)
    if (call->name == callName) return &*call;
  return nullptr;
}

Component& ClassInfo::Sample() const {
  if (!m_sample) m_sample.reset(make());
  return *m_sample;
}

void ClassInfo::Enter(Component& component) const {
  // Closes the gaps once more than half of the places are empty: with 3 of 5 gone, the other two
  // move to 0 and 1 in their old order, and the new one gets 2. Their stored places must follow,
  // or Leave would clear the wrong one.
  if (m_gone > m_living.size() / 2) {
    std::erase(m_living, nullptr);
    for (size_t i = 0; i < m_living.size(); i++) m_living[i]->m_registerPlace = uint32_t(i);
    m_gone = 0;
  }
  component.m_registerPlace = uint32_t(m_living.size());
  m_living.push_back(&component);
}

void ClassInfo::Leave(Component& component) const {
  // Leaves a gap instead of erasing, so that the places of the others stay right.
  m_living[component.m_registerPlace] = nullptr;
  m_gone++;
}

const ClassInfo* ClassRegistry::Find(std::string_view name) { return ValueOr(TheRegistry().byName, name); }
const ClassInfo* ClassRegistry::Find(std::type_index type) { return ValueOr(TheRegistry().byType, type); }

const ClassInfo& ClassRegistry::Of(std::type_index type) {
  if (const ClassInfo* info = Find(type)) return *info;
  throw std::logic_error("a component class that no classes.cpp registers: " + std::string(type.name()));
}

const std::vector<std::unique_ptr<ClassInfo>>& ClassRegistry::All() { return TheRegistry().all; }

ClassInfo& ClassRegistry::Add(std::string name, std::type_index type) {
  Registry& registry = TheRegistry();
  // Checks the name alone. RegisterClass has looked for the type before it calls this.
  if (Find(name)) throw std::logic_error("two component classes are called " + name + ": templates couldn't tell them apart");
  ClassInfo& info = *registry.all.emplace_back(std::make_unique<ClassInfo>(type));
  info.name = std::move(name);
  registry.byName[info.name] = &info;
  registry.byType[type] = &info;
  return info;
}
