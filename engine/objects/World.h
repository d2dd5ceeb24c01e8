#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/UpdateList.h"

class TemplateData;
using Template = Asset<TemplateData>;

/// The phases of a frame in which other modules take part; see docs/architecture.md.
enum class Phase { Arrivals, Input, Tweens, Animation, Particles, LateUpdates, EndOfFrame, Layout, Drawing, Release, Count };

/// Where a new copy of a template stands. By default the template's position counts from the parent.
struct Placement {
  enum { Local, InWorld } how = Local;
  Vec3 position{0, 0, 0};
  Quat rotation{1, 0, 0, 0};
  static Placement At(Vec3 position, Quat rotation = {1, 0, 0, 0}) { return {InWorld, position, rotation}; }
};

/// An object, and which Changes it has seen.
struct ChangedObject {
  Object* object;
  uint8_t changes;
};

/// Owns the scene's objects and runs the frame. There is one at a time; TheWorld() gives it.
class World : public Owner {
 public:
  World();
  ~World() override;

  /// Runs one frame; `realSeconds` is the time since the last one.
  void Frame(double realSeconds);
  /// Call this between two frames: for so many seconds it handles what other threads finish. All of it belongs to the next frame.
  void ReceiveArrivals(double seconds);
  /// The signal that is raised when a frame comes to this phase.
  Signal<>& At(Phase phase) { return m_phases[size_t(phase)]; }

  // Objects without a parent are roots of the scene. A parent that is being destroyed gets no more children: then the Ref is
  // null.
  Ref<Object> Create(std::string name, Object* parent = nullptr);
  /// Makes a copy of a template, calls `prepare` with it, and then wakes it, all before this returns. If `prepare` throws, the
  /// copy is gone, and none of its hooks has been called.
  Ref<Object> Instantiate(const Template& source, Object* parent = nullptr, const std::function<void(Object&)>& prepare = {},
                          Placement placement = {});
  /// Calls the hooks, children before parents; then every Ref is null. The memory is freed at the frame's end.
  void Destroy(Object* object);
  void Destroy(Component* component);
  template <class T> void Destroy(const Ref<T>& target) { Destroy(target.Get()); }
  /// Frees the memory of all that has been destroyed. The frame calls it at its end, tests also between two frames.
  void Release();
  /// Calls `action` after so many seconds of real time, unless the object is gone by then. It needn't be active.
  void After(Object& object, double seconds, std::function<void()> action);

  // Finds components anywhere, the oldest first. `inactive`: also on inactive objects.
  template <class T> T* First(bool inactive = false) const;
  template <class T> std::vector<T*> All(bool inactive = false) const;
  /// Finds an object by its name, an active one if there is one. `inactive`: otherwise an inactive one.
  Object* Named(std::string_view name, bool inactive = false) const;
  std::vector<Object*> Tagged(std::string_view tag) const;

  /// Lets a root, with all below it, stay when another scene comes. For any other object it does nothing and returns false.
  bool SurviveScenes(Object& object);
  /// Loads a scene on another thread. It takes over at the beginning of a frame, when it is ready and may activate.
  SceneLoad LoadScene(std::string_view address, bool activate = true);
  const std::string& sceneName() const { return m_sceneName; }
  /// The outermost objects of the scene, without those that stay when another one comes.
  std::vector<Object*> SceneRoots() const;
  Signal<std::string> sceneLoaded;    // with its name
  Signal<std::string> sceneUnloaded;  // with its name, when its objects are gone

  /// The objects that have changed since the last call. Only the canvases may ask.
  void TakeChanged(std::vector<ChangedObject>& changed);
  size_t objectCount() const { return m_objectCount; }

 private:
  friend class Object;
  friend class TemplateData;
  friend struct Walk;

  std::vector<std::unique_ptr<Object>>& Siblings(Object& object) {
    return object.m_parent ? object.m_parent->m_children : m_roots;
  }
  Object& Adopt(std::unique_ptr<Object> object, Object* parent);
  std::unique_ptr<Object> TakeOut(Object& object);
  static void MarkEnding(Object& object);
  void DestroyScene();
  void SwitchScene();
  void RunStarts();
  /// Calls OnStart if that is due. False if the component fell asleep in it.
  static bool Start(Component& component);
  template <auto hook> static void Update(Component& component, float seconds) {
    if (Start(component)) (component.*hook)(seconds);
  }
  void RunPhase(Phase phase);

  std::vector<std::unique_ptr<Object>> m_roots;
  std::vector<std::unique_ptr<Object>> m_buried;  // destroyed objects, until the frame's end
  std::vector<std::unique_ptr<Component>> m_buriedComponents;
  std::vector<Object*> m_changed;
  std::array<Signal<>, size_t(Phase::Count)> m_phases;
  UpdateList m_updates;
  UpdateList m_lateUpdates;
  std::vector<Ref<Component>> m_toStart;
  std::string m_sceneName;
  std::shared_ptr<SceneLoadState> m_load;  // the newest one that has not taken over yet
  size_t m_objectCount = 0;
  uint32_t m_nextSerial = 1;
};

/// The running world.
World& TheWorld();

/// Calls `visit` for every living component that is a T, in no order.
template <class T, class F> void EachLiving(F&& visit) {
  for (auto& info : ClassRegistry::All()) {
    if (info->living().empty() || !dynamic_cast<T*>(&info->Sample())) continue;
    for (Component* component : info->living())
      if (component) visit(*component);
  }
}

std::vector<Component*> InOrderOfCreation(std::vector<Component*> components);

template <class T> T* World::First(bool inactive) const {
  std::vector<T*> all = All<T>(inactive);
  return all.empty() ? nullptr : all.front();
}

template <class T> std::vector<T*> World::All(bool inactive) const {
  std::vector<Component*> found;
  EachLiving<T>([&](Component& component) {
    if (inactive || component.object->IsActive()) found.push_back(&component);
  });
  std::vector<T*> all;
  for (Component* component : InOrderOfCreation(std::move(found))) all.push_back(dynamic_cast<T*>(component));
  return all;
}
