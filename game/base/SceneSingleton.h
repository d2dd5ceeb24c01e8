#pragma once
#include <algorithm>

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "game/base/Contexts.h"

/// Base of manager components of which one exists: class ShopManager : public SceneSingleton<ShopManager>.
/// The first Instance() finds it in the scene or creates it (only then it is injected, from the project's services),
/// and initializes it once. On a root object it survives scene loads; a copy that a reloaded scene brings along goes.
template <class T> class SceneSingleton : public Component {
 public:
  static T& Instance();
  /// Without creating one.
  static T* Existing() { return s_instance.Get(); }
  /// True for the rest of the run once an instance has ended.
  static bool IsDestroyed() { return s_isMainInstanceDestroyed; }

 protected:
  bool destroyObject = false;  // a duplicate takes its whole object along

  /// When it wakes and isn't a duplicate.
  virtual void OnAwake() {}
  /// Once, with the first Instance() that finds or creates it; injected members are there.
  virtual void InitializeSingleton() {}
  virtual void OnDestroySingleton() {}

  void OnCreate() override {
    world().SurviveScenes(*object);
    if (!s_instance || s_instance == this) return OnAwake();
    if (destroyObject || IsAlone())
      world().Destroy(object);
    else
      world().Destroy(this);
  }
  void OnDestroy() override {
    if (!(s_instance == this)) return;
    s_isMainInstanceDestroyed = true;
    OnDestroySingleton();
  }

 private:
  /// But for the canvas that it may lie on.
  bool IsAlone() const {
    return std::ranges::all_of(object->Components(), [this](Component* other) {
      return other == this || dynamic_cast<Canvas*>(other) || dynamic_cast<Raycaster*>(other);
    });
  }

  static inline Ref<T> s_instance;
  static inline bool s_isMainInstanceDestroyed = false;
  bool initialized = false;
  COMPONENT(SceneSingleton, Component, FIELDS(destroyObject))
};

template <class T> T& SceneSingleton<T>::Instance() {
  if (s_instance) return *s_instance;
  s_instance = TheWorld().First<T>();
  if (!s_instance) {
    Ref<Object> holder = TheWorld().Create(T::className);
    T& created = holder->Add<T>();
    s_instance = &created;
    ProjectContext::Instance().injector().Inject(created);
  }
  SceneSingleton& instance = *s_instance;
  if (!instance.initialized) {
    instance.InitializeSingleton();
    instance.initialized = true;
  }
  return *s_instance;
}
