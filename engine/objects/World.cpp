#include "engine/objects/World.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/Time.h"
#include "engine/objects/SceneLoadState.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/Walk.h"

namespace {
World* s_world = nullptr;

Task<> RunAfter(Object& /*owner*/, double seconds, std::function<void()> action) {
  co_await RealSeconds(seconds);
  action();
}
}  // namespace

World& TheWorld() {
  if (!s_world) throw std::logic_error("there is no world yet");
  return *s_world;
}

World::World()
    : m_updates(Update<&Component::OnUpdate>, &Component::m_updatePlace),
      m_lateUpdates(Update<&Component::OnLateUpdate>, &Component::m_lateUpdatePlace) {
  if (s_world) throw std::logic_error("there is one world at a time");
  s_world = this;
}

World::~World() {
  DestroyScene();
  while (!m_roots.empty()) Destroy(m_roots.back().get());
  Release();
  End();
  s_world = nullptr;
}

void World::RunPhase(Phase phase) {
  At(phase)();
  MainLoop::Get().RunFinished();
}

void World::ReceiveArrivals(double seconds) {
  Time().BeginFrame();
  auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
  MainLoop::Get().RunUntil([end] { return std::chrono::steady_clock::now() >= end; }, seconds);
}

void World::Frame(double realSeconds) {
  MainLoop& loop = MainLoop::Get();
  Time().Advance(realSeconds);
  loop.RunFinished();
  loop.RunPosted();
  RunPhase(Phase::Arrivals);
  SwitchScene();
  RunPhase(Phase::Input);
  RunStarts();
  m_updates.Run(Time().delta);
  loop.RunFinished();
  loop.RunWaits();
  RunPhase(Phase::Tweens);
  RunPhase(Phase::Animation);
  RunPhase(Phase::Particles);
  m_lateUpdates.Run(Time().delta);
  RunPhase(Phase::LateUpdates);
  loop.RunEndOfFrame();
  RunPhase(Phase::EndOfFrame);
  RunPhase(Phase::Layout);
  RunPhase(Phase::Drawing);
  RunPhase(Phase::Release);
  Release();
}

void World::RunStarts() {
  std::vector<Ref<Component>> starting = std::move(m_toStart);
  m_toStart.clear();
  auto before = [](const Ref<Component>& a, const Ref<Component>& b) { return a && b && a->ComesBefore(*b.Get()); };
  std::erase_if(starting, [](auto& component) { return !component; });
  if (!std::ranges::is_sorted(starting, before)) std::ranges::sort(starting, before);
  for (auto& component : starting)
    if (Component* alive = component.Get(); alive && alive->m_awake) Start(*alive);
  MainLoop::Get().RunFinished();
}

bool World::Start(Component& component) {
  if (component.m_started) return true;
  component.m_started = true;
  try {
    component.OnStart();
  } catch (...) {
    ReportFailure(std::current_exception(), component.LogName() + ".OnStart");
  }
  return component.m_awake;
}

void World::Release() {
  if (!m_buried.empty()) std::erase_if(m_changed, [](Object* object) { return object->Ended(); });
  std::exchange(m_buriedComponents, {}).clear();  // this may destroy further objects, which are freed in the next frame
  std::exchange(m_buried, {}).clear();
}

void World::TakeChanged(std::vector<ChangedObject>& changed) {
  changed.clear();
  for (Object* object : m_changed)
    if (uint8_t changes = std::exchange(object->m_changes, 0); !object->Ended()) changed.push_back({object, changes});
  m_changed.clear();
}

Object& World::Adopt(std::unique_ptr<Object> object, Object* parent) {
  Object& adopted = *object;
  adopted.m_parent = parent;
  if (parent && parent->m_rect) adopted.NeedRect();
  Siblings(adopted).push_back(std::move(object));
  (parent ? parent : &adopted)->MarkChanged(ChangedTree);
  return adopted;
}

std::unique_ptr<Object> World::TakeOut(Object& object) {
  auto& siblings = Siblings(object);
  auto place = std::ranges::find(siblings, &object, &std::unique_ptr<Object>::get);
  std::unique_ptr<Object> taken = std::move(*place);
  siblings.erase(place);
  if (object.m_parent) object.m_parent->MarkChanged(ChangedTree);
  object.m_survives = false;
  return taken;
}

namespace {
/// Nothing can be added below an object that is being destroyed.
bool Accepts(const Object* parent, std::string_view child) {
  if (!parent || !parent->IsEnding()) return true;
  LogError("{} takes no child {}: it is being destroyed", parent->LogName(), child);
  return false;
}
}  // namespace

Ref<Object> World::Create(std::string name, Object* parent) {
  if (!Accepts(parent, name)) return {};
  std::unique_ptr<Object> object(new Object(*this));
  object->name = std::move(name);
  Object& created = Adopt(std::move(object), parent);
  created.RefreshActive();
  return &created;
}

Ref<Object> World::Instantiate(const Template& source, Object* parent, const std::function<void(Object&)>& prepare,
                               Placement placement) {
  if (!source) throw std::invalid_argument("there is no template to copy: " + source.failure());
  if (!Accepts(parent, source->nodes.front().name)) return {};
  std::unique_ptr<Object> built = std::move(source->Build(*this).front());
  Transform& transform = built->transform;
  Object& copy = Adopt(std::move(built), parent);
  if (placement.how != Placement::Local) {
    transform.SetRotation(placement.rotation);
    transform.SetPosition(placement.position);
  }
  Ref<Object> result(&copy);
  if (prepare) {
    try {
      prepare(copy);
    } catch (...) {
      Destroy(result);
      throw;
    }
  }
  if (!result) return result;
  copy.m_held = false;
  Walk(*this).Refresh(copy);
  return result;
}

void World::Destroy(Object* object) {
  if (!object || object->m_ending || object->Ended()) return;
  MarkEnding(*object);
  Walk(*this).End(*object);
  m_buried.push_back(TakeOut(*object));
}

void World::MarkEnding(Object& object) {
  object.m_ending = true;
  for (auto& child : object.m_children) MarkEnding(*child);
}

void World::Destroy(Component* component) {
  if (!component || component->Ended() || component->object->m_ending) return;
  Object& object = *component->object;
  Walk(*this).End(*component);
  auto place = std::ranges::find(object.m_components, component, &std::unique_ptr<Component>::get);
  if (place == object.m_components.end()) return;  // it has already been destroyed by its own OnDestroy
  m_buriedComponents.push_back(std::move(*place));
  object.m_components.erase(place);
  object.MarkChanged(ChangedTree);
}

void World::After(Object& object, double seconds, std::function<void()> action) {
  RunAfter(object, seconds, std::move(action)).Forget();
}

Object* World::Named(std::string_view name, bool inactive) const {
  Object *active = nullptr, *asleep = nullptr;  // the oldest active object and the oldest inactive one
  auto look = [&](auto& self, Object& object) -> void {
    if (!inactive && !object.IsActive()) return;
    Object*& oldest = object.IsActive() ? active : asleep;
    if (object.name == name && (!oldest || object.m_serial < oldest->m_serial)) oldest = &object;
    for (auto& child : object.m_children) self(self, *child);
  };
  for (auto& root : m_roots) look(look, *root);
  return active ? active : asleep;
}

std::vector<Object*> World::Tagged(std::string_view tag) const {
  std::vector<Object*> found;
  auto collect = [&](auto& self, Object& object) -> void {
    if (!object.IsActive()) return;
    if (object.tag() == tag) found.push_back(&object);
    for (auto& child : object.m_children) self(self, *child);
  };
  for (auto& root : m_roots) collect(collect, *root);
  std::ranges::stable_sort(found, {}, &Object::m_serial);
  return found;
}

std::vector<Component*> InOrderOfCreation(std::vector<Component*> components) {
  std::ranges::sort(components, {}, &Component::serial);
  return components;
}

bool World::SurviveScenes(Object& object) {
  if (object.m_parent) return false;
  object.m_survives = true;
  return true;
}

std::vector<Object*> World::SceneRoots() const {
  std::vector<Object*> roots;
  for (auto& root : m_roots)
    if (!root->m_survives) roots.push_back(root.get());
  return roots;
}
