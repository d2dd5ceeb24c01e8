#include "engine/objects/Walk.h"

#include <algorithm>

#include "engine/base/Failure.h"
#include "engine/objects/World.h"

namespace {
/// A list whose memory is used again for the next walk, as objects are switched on and off all the time.
struct ReusedList {
  std::vector<Ref<Component>> items;
  ReusedList() {
    if (spare.empty()) return;
    items = std::move(spare.back());
    spare.pop_back();
  }
  ReusedList(const ReusedList&) = delete;
  ~ReusedList() {
    items.clear();
    spare.push_back(std::move(items));
  }

 private:
  static inline std::vector<std::vector<Ref<Component>>> spare;
};
}  // namespace

void Walk::Collect(const Object& object, Snapshot& out) {
  for (auto& component : object.m_components) out.push_back(component.get());
  for (auto& child : object.m_children) Collect(*child, out);
}

template <class F> void Walk::Guard(Component& component, const char* hook, F&& call) {
  try {
    call();
  } catch (const WakeRefused& failure) {
    m_refused.push_back(component.object);
    if (refusal.empty()) refusal = failure.what();
    ReportFailure(std::current_exception(), component.LogName());
  } catch (...) {
    ReportFailure(std::current_exception(), component.LogName() + "." + hook);
  }
}

bool Walk::IsRefused(const Component& component) const {
  for (const Ref<Object>& refused : m_refused)
    for (const Object* object = component.object; object; object = object->parent())
      if (refused == object) return true;
  return false;
}

void Walk::Refresh(std::span<Object* const> roots) {
  ReusedList allReused, wakingReused;
  Snapshot &all = allReused.items, &waking = wakingReused.items;
  bool wereActive = false;
  for (Object* root : roots) {
    wereActive |= root->IsActive();
    root->RefreshActive();
    Collect(*root, all);
  }
  for (auto component = all.rbegin(); component != all.rend(); ++component) {
    Component* alive = component->Get();
    if (!alive || alive->object->IsActive()) continue;
    if (alive->m_awake) Sleep(*alive);
    if (wereActive && !alive->object->IsActive()) alive->StopRoutines();  // this also ends the routines of disabled components
  }
  for (auto& component : all)
    if (Component* alive = component.Get(); alive && !alive->m_awake && alive->object->IsActive()) waking.push_back(component);
  Wake(waking);
}

void Walk::Refresh(Component& component) {
  bool active = component.object->IsActive();
  if (component.m_awake && !(active && component.m_enabledFlag)) Sleep(component);
  Snapshot one{&component};
  if (active) Wake(one);
}

void Walk::Wake(Snapshot& components) {
  auto order = [](const Ref<Component>& component) { return component->classInfo().order; };
  if (!std::ranges::is_sorted(components, {}, order)) std::ranges::stable_sort(components, {}, order);
  auto mayWake = [](const Component* component) { return component && !component->m_ending && component->object->IsActive(); };
  for (auto& component : components)
    if (Component* alive = component.Get(); mayWake(alive) && !alive->m_created) Create(*alive);
  for (auto& component : components)
    if (Component* alive = component.Get(); mayWake(alive) && alive->m_created && !alive->m_awake && alive->m_enabledFlag)
      Enable(*alive);
}

void Walk::Create(Component& component) {
  if (!m_refused.empty() && IsRefused(component)) return;
  component.m_created = true;
  Guard(component, "OnCreate", [&] { component.OnCreate(); });
}

void Walk::Enable(Component& component) {
  if (!m_refused.empty() && IsRefused(component)) return;
  component.m_awake = true;
  component.object->MarkChanged(ChangedTree);
  if (!component.m_started) world.m_toStart.push_back(&component);
  if (component.m_class->updates) world.m_updates.Add(component);
  if (component.m_class->lateUpdates) world.m_lateUpdates.Add(component);
  Guard(component, "OnEnable", [&] { component.OnEnable(); });
}

void Walk::Sleep(Component& component) {
  component.m_awake = false;
  component.object->MarkChanged(ChangedTree);
  world.m_updates.Remove(component);
  world.m_lateUpdates.Remove(component);
  Guard(component, "OnDisable", [&] { component.OnDisable(); });
}

void Walk::Destroyed(const Snapshot& components) {
  for (auto& component : components)
    if (Component* alive = component.Get()) alive->m_ending = true;
  for (auto component = components.rbegin(); component != components.rend(); ++component)
    if (Component* alive = component->Get(); alive && alive->m_awake) Sleep(*alive);
  for (auto component = components.rbegin(); component != components.rend(); ++component)
    if (Component* alive = component->Get(); alive && alive->m_created) {
      alive->m_created = false;
      Guard(*alive, "OnDestroy", [&] { alive->OnDestroy(); });
    }
}

void Walk::Forget(Component& component) {
  if (component.Ended()) return;
  component.m_class->Leave(component);
  component.End();
}

void Walk::Forget(Object& object) {
  for (auto& child : object.m_children) Forget(*child);
  for (size_t i = 0; i < object.m_components.size(); i++) Forget(*object.m_components[i]);  // a task's end may add one
  object.End();
  world.m_objectCount--;
}

void Walk::End(Object& root) {
  Snapshot all;
  Collect(root, all);
  Destroyed(all);
  Forget(root);
}

void Walk::End(Component& component) {
  Destroyed({&component});
  Forget(component);
}
