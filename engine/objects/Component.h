#pragma once
#include <cstdint>
#include <stdexcept>

#include "engine/base/Describe.h"
#include "engine/base/Owner.h"
#include "engine/base/Task.h"

class Object;
class World;
struct ClassInfo;

/// Names components that a class needs on its own object: using Required = Neighbours<Canvas, Raycaster>;
template <class... C> struct Neighbours {};

/// A component's OnCreate throws this to keep everything below its object asleep, for example when a service is missing.
struct WakeRefused : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// What an object can do. Owned by its object; hooks run on the main thread, each as long as the table in
/// docs/architecture.md says. A class may also declare:
///   static constexpr int order = 10;         who wakes and updates first: smaller first, 0 without it
///   static constexpr bool single = true;     at most one on an object
///   using Required = Neighbours<…>;          neighbours that are added with it
///   using ServedBy = Graphic;                whoever requires this class is content with a Graphic, too
class Component : public Owner {
 public:
  static constexpr int order = 0;
  static constexpr bool single = false;
  using Required = Neighbours<>;

  /// The object that this is part of. It can still be used after the component's end, until the frame's end.
  Object* object = nullptr;

  ~Component() override;
  /// Whether it was switched on itself. A disabled component gets no updates and no pointer events, but its signals and tasks go
  /// on.
  bool enabled() const { return m_enabledFlag; }
  void SetEnabled(bool enabled);
  /// Whether it works: it is enabled, its object and all above are active, and OnEnable has been called.
  bool IsAwake() const { return m_awake; }
  /// Who wakes and updates first: by the order of their classes, then by their creation.
  bool ComesBefore(const Component& other) const;
  uint32_t serial() const { return m_serial; }
  const ClassInfo& classInfo() const { return *m_class; }
  World& world() const;
  std::string LogName() const override;

  template <class V> static void Describe(V&) {}
  using Self = Component;

 protected:
  /// Called once, when the object is active for the first time. No neighbour that wakes with it has got its OnEnable yet.
  virtual void OnCreate();
  virtual void OnEnable();
  /// Called once, before the first OnUpdate or OnLateUpdate.
  virtual void OnStart();
  virtual void OnUpdate(float gameSeconds);
  virtual void OnLateUpdate(float gameSeconds);
  virtual void OnDisable();
  /// Called only if OnCreate was. All objects around can still be used.
  virtual void OnDestroy();

 private:
  friend class Object;
  friend class World;
  friend class TemplateData;
  friend class UpdateList;
  friend struct ClassInfo;
  friend struct Walk;

  const ClassInfo* m_class = nullptr;
  uint32_t m_serial = 0;         // order of creation
  uint32_t m_registerPlace = 0;  // its index in ClassInfo::living()
  int m_updatePlace = -1;
  int m_lateUpdatePlace = -1;
  bool m_enabledFlag = true;
  bool m_created = false;
  bool m_awake = false;
  bool m_ending = false;  // being destroyed: never wakes again
  bool m_started = false;
};

/// Describes a component's class, at the end of its declaration. See Describe.h for FIELDS, INJECTED and CALLS.
#define COMPONENT(Class, ParentClass, ...)                                                                         \
 public:                                                                                                           \
  static constexpr const char* className = #Class;                                                                 \
  static constexpr bool updates = !std::is_same_v<decltype(&Class::OnUpdate), void (Component::*)(float)>;         \
  static constexpr bool lateUpdates = !std::is_same_v<decltype(&Class::OnLateUpdate), void (Component::*)(float)>; \
  DESCRIBE(Class, ParentClass, __VA_ARGS__)
