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

/// Where a new copy goes. Without one the template's values count from the parent.
struct Placement {
  enum { Local, InWorld, AsInWorld } how = Local;
  Vec3 position{0, 0, 0};
  Quat rotation{1, 0, 0, 0};
  static Placement At(Vec3 position, Quat rotation = {1, 0, 0, 0}) { return {InWorld, position, rotation}; }
  /// The template's values count from the world, whatever the parent's place, turn and scale.
  static Placement FromWorld() { return {AsInWorld}; }
};

/// An object with the Changes that were marked on it.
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
  /// Between two frames: takes in finished work as it arrives, for so many seconds. It belongs to the next frame already.
  void ReceiveArrivals(double seconds);
  /// Raised in its phase of each frame.
  Signal<>& At(Phase phase) { return m_phases[size_t(phase)]; }

  // Objects. Without a parent they are roots of the scene; one that is being destroyed takes none, and the Ref reads as none.
  Ref<Object> Create(std::string name, Object* parent = nullptr);
  /// Copies a template: builds it asleep, calls `prepare`, then wakes it inside the call if it is to be active.
  /// If `prepare` throws, the copy vanishes without a hook.
  Ref<Object> Instantiate(const Template& source, Object* parent = nullptr, const std::function<void(Object&)>& prepare = {},
                          Placement placement = {});
  /// Hooks run inside the call, children before parents; then every Ref reads as none. Memory goes with the frame.
  void Destroy(Object* object);
  void Destroy(Component* component);
  template <class T> void Destroy(const Ref<T>& target) { Destroy(target.Get()); }
  /// In real time, whether the object is active or not; dropped when it is gone.
  void After(Object& object, double seconds, std::function<void()> action);

  // Look-ups over the scene and the surviving objects, in the order of creation. Active ones unless asked.
  template <class T> T* First(bool inactive = false) const;
  template <class T> std::vector<T*> All(bool inactive = false) const;
  /// An active object of that name, else an inactive one if asked.
  Object* Named(std::string_view name, bool inactive = false) const;
  std::vector<Object*> Tagged(std::string_view tag) const;

  // Scenes.
  /// Takes a root with its whole tree out of its scene. For any other object it does nothing and returns false.
  bool SurviveScenes(Object& object);
  /// Loads in the background and takes over in the arrivals of the frame after it is ready and may activate.
  SceneLoad LoadScene(std::string_view address, bool activate = true);
  const std::string& sceneName() const { return m_sceneName; }
  /// Without the surviving ones.
  std::vector<Object*> SceneRoots() const;
  Signal<std::string> sceneLoaded;    // with its name
  Signal<std::string> sceneUnloaded;  // with its name; the old objects are gone

  /// Living objects that changed since the last call, each once. For the canvases.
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
  /// Runs its OnStart, if that is due; false when it fell asleep there.
  static bool Start(Component& component);
  template <auto hook> static void Update(Component& component, float seconds) {
    if (Start(component)) (component.*hook)(seconds);
  }
  void RunPhase(Phase phase);
  void Release();

  std::vector<std::unique_ptr<Object>> m_roots;
  std::vector<std::unique_ptr<Object>> m_buried;  // destroyed, until the end of the frame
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
