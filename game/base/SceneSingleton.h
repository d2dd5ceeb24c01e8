#pragma once
#include <algorithm>

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "game/base/Contexts.h"

/// Base of manager components of which there is only one: class ShopManager : public SceneSingleton<ShopManager>. The first
/// Instance() finds the component in the scene, or else creates it, and then only it gets its injected members from the project's
/// services. It survives scene loads. If a new scene brings another one along, that one is destroyed.
template <class T> class SceneSingleton : public Component {
 public:
  static T& Instance();
  /// The instance if there is one already; else null.
  static T* Existing() { return s_instance.Get(); }
  /// Whether an instance has ended. This stays true for the rest of the run.
  static bool IsDestroyed() { return s_isMainInstanceDestroyed; }

 protected:
  bool destroyObject = false;  // whether a second instance always takes its whole object with it

  /// Is called for the one instance, but not for a second one that is about to be destroyed.
  virtual void OnAwake() {}
  /// Is called by the first Instance(), once the injected members are there.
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
  /// Whether the object has no other components but a canvas.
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
