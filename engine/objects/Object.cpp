#include "engine/objects/Object.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/objects/Walk.h"
#include "engine/objects/World.h"

Object::Object(World& world) : m_world(&world), m_serial(world.m_nextSerial++) { world.m_objectCount++; }
Object::~Object() = default;

std::string Object::LogName() const { return m_parent ? m_parent->LogName() + "/" + name : name; }

const std::string& Object::tag() const {
  static const std::string none;
  return m_tag ? *m_tag : none;
}

void Object::SetTag(std::string_view tag) {
  static std::set<std::string, std::less<>> tags;
  m_tag = tag.empty() ? nullptr : &*tags.emplace(tag).first;
}

void Object::SetActive(bool active) {
  if (m_activeSelf == active || m_ending) return;
  m_activeSelf = active;
  MarkChanged(ChangedTree);
  if (!m_held) Walk(*m_world).Refresh(*this);
}

void Object::RefreshActive() {
  bool active = m_activeSelf && !m_held && !m_ending && (!m_parent || m_parent->m_activeInTree);
  if (active == m_activeInTree) return;
  m_activeInTree = active;
  for (auto& child : m_children) child->RefreshActive();
}

Object& Object::root() {
  Object* object = this;
  while (object->m_parent) object = object->m_parent;
  return *object;
}

std::vector<Object*> Object::Children() const {
  std::vector<Object*> children;
  children.reserve(m_children.size());
  for (auto& child : m_children) children.push_back(child.get());
  return children;
}

Object* Object::Child(std::string_view path) const {
  size_t slash = path.find('/');
  for (auto& child : m_children)
    if (child->name == path.substr(0, slash)) {
      if (slash == path.npos) return child.get();
      if (Object* found = child->Child(path.substr(slash + 1))) return found;
    }
  return nullptr;
}

Object* Object::Find(std::string_view wanted) {
  if (name == wanted) return this;
  for (auto& child : m_children)
    if (Object* found = child->Find(wanted)) return found;
  return nullptr;
}

int Object::index() const {
  auto& siblings = m_world->Siblings(*const_cast<Object*>(this));
  return int(std::ranges::find(siblings, this, &std::unique_ptr<Object>::get) - siblings.begin());
}

void Object::SetIndex(int wanted) {
  if (m_ending) return;
  auto& siblings = m_world->Siblings(*this);
  auto from = siblings.begin() + index();
  auto to = siblings.begin() + std::clamp(wanted, 0, int(siblings.size()) - 1);
  if (from == to) return;
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
  (m_parent ? m_parent : this)->MarkChanged(ChangedTree);
}

void Object::SetParent(Object* parent, Keep keep) {
  if (parent == m_parent) return;
  std::string_view reason = m_ending || (parent && parent->m_ending) ? "one of them is being destroyed" : "";
  for (Object* above = parent; above; above = above->m_parent)
    if (above == this) reason = "it lies below it";
  if (!reason.empty()) {
    LogError("{} cannot become a child of {}: {}", LogName(), parent ? parent->LogName() : "the scene", reason);
    return;
  }
  Vec3 position = transform.position(), scale = transform.scale();
  Quat rotation = transform.rotation();
  m_world->Adopt(m_world->TakeOut(*this), parent);
  if (keep == Keep::World) {
    transform.SetRotation(rotation);
    transform.SetScale(scale);
    transform.SetPosition(position);
  }
  if (!m_held) Walk(*m_world).Refresh(*this);
}

Rect& Object::NeedRect() {
  if (!m_rect) {
    m_rect = std::make_unique<Rect>(*this);
    m_rect->SetPosition(Vec2(transform.m_position));
    for (auto& child : m_children) child->NeedRect();
  }
  return *m_rect;
}

std::vector<Component*> Object::Components() const {
  std::vector<Component*> components;
  components.reserve(m_components.size());
  for (auto& component : m_components) components.push_back(component.get());
  return components;
}

Component& Object::AddComponent(const ClassInfo& info, const std::function<void(Component&)>& prepare) {
  for (auto& present : m_components)
    if (info.single && present->m_class == &info) {
      LogError("{} has a {} already", LogName(), info.name);
      return *present;
    }
  for (const ClassInfo* needed : info.required)
    if (std::ranges::none_of(m_components, [&](auto& present) { return needed->IsServedBy(*present->m_class); }))
      AddComponent(*needed);
  Component& component = Attach(info);
  if (prepare) prepare(component);
  if (m_activeInTree) Walk(*m_world).Refresh(component);
  return component;
}

Component& Object::Attach(const ClassInfo& info) {
  Component& component = *m_components.emplace_back(info.make());
  component.object = this;
  component.m_class = &info;
  component.m_serial = m_world->m_nextSerial++;
  component.m_ending = m_ending;
  if (Ended())
    component.End();  // a hook of another component has destroyed this object
  else
    info.Enter(component);
  return component;
}

bool Object::Call(std::string_view operation, std::string_view argument) {
  for (Component* component : Components()) {
    const ClassCall* call = component->m_class->Call(operation);
    if (!call) continue;
    std::string mistake;
    std::shared_ptr<void> value;
    if (call->type->read) value = call->type->read(argument, mistake);
    if (call->type->argument != typeid(void) && !value) {
      LogError("{}.{}({}): {}", component->LogName(), operation, argument, mistake.empty() ? "needs another argument" : mistake);
      return true;
    }
    call->Run(*component, value.get());
    return true;
  }
  return false;
}

void Object::MarkChanged(Change change) {
  if (!m_rect) return;  // only canvases need to know of changes
  if (m_changes == 0) m_world->m_changed.push_back(this);
  m_changes |= change;
}
