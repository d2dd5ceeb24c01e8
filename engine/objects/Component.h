#pragma once
#include <cstdint>
#include <stdexcept>

#include "engine/base/Describe.h"
#include "engine/base/Owner.h"
#include "engine/base/Task.h"

class Object;
class World;
struct ClassInfo;

/// Classes whose components are added beside one of this class: using Required = Neighbours<Canvas, Raycaster>;
template <class... C> struct Neighbours {};

/// Thrown by a component's OnCreate when nothing below its object may wake, as without its services nothing there works.
struct WakeRefused : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// What an object can do. Owned by its object; hooks run on the main thread, each as long as the table in
/// docs/architecture.md says. A class may also declare:
///   static constexpr int order = 10;         who wakes and updates first: smaller first, 0 without it
///   static constexpr bool single = true;     at most one on an object
///   using Required = Neighbours<…>;          neighbours that are added with it
///   using ServedBy = Graphic;                what will do in its place where it is such a neighbour
class Component : public Owner {
 public:
  static constexpr int order = 0;
  static constexpr bool single = false;
  using Required = Neighbours<>;

  /// Valid for as long as this component's memory, which outlives its end by the rest of the frame.
  Object* object = nullptr;

  ~Component() override;
  /// Its own flag; a disabled component gets no updates and no pointer events, but signals and tasks go on.
  bool enabled() const { return m_enabledFlag; }
  void SetEnabled(bool enabled);
  /// Enabled, on an object that is active in the tree, and awake.
  bool IsAwake() const { return m_awake; }
  /// By class order, then creation.
  bool ComesBefore(const Component& other) const;
  uint32_t serial() const { return m_serial; }
  const ClassInfo& classInfo() const { return *m_class; }
  World& world() const;
  std::string LogName() const override;

  template <class V> static void Describe(V&) {}
  using Self = Component;

 protected:
  /// Once, when its object is first active in the tree; before any OnEnable of the same walk.
  virtual void OnCreate();
  virtual void OnEnable();
  /// Once, before its first update of either kind.
  virtual void OnStart();
  virtual void OnUpdate(float gameSeconds);
  virtual void OnLateUpdate(float gameSeconds);
  virtual void OnDisable();
  /// Only if OnCreate ran. Its whole tree still answers.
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
  uint32_t m_registerPlace = 0;  // among the living of its class
  int m_updatePlace = -1;
  int m_lateUpdatePlace = -1;
  bool m_enabledFlag = true;
  bool m_created = false;
  bool m_awake = false;
  bool m_ending = false;  // being destroyed: never wakes again
  bool m_started = false;
};

/// Describes a component's class; stands at its end. See Describe.h for FIELDS, INJECTED and CALLS.
#define COMPONENT(Class, ParentClass, ...)                                                                         \
 public:                                                                                                           \
  static constexpr const char* className = #Class;                                                                 \
  static constexpr bool updates = !std::is_same_v<decltype(&Class::OnUpdate), void (Component::*)(float)>;         \
  static constexpr bool lateUpdates = !std::is_same_v<decltype(&Class::OnLateUpdate), void (Component::*)(float)>; \
  DESCRIBE(Class, ParentClass, __VA_ARGS__)
