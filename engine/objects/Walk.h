#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class World;

/// Wakes and puts to sleep. Looks at a snapshot taken first, each component when its turn comes: hooks may move,
/// switch or destroy anything.
struct Walk {
  explicit Walk(World& world) : world(world) {}

  /// After a change of activity: first who must sleep, children before parents; then all OnCreate that are due, then
  /// all OnEnable, by class order, parents before children.
  void Refresh(std::span<Object* const> roots);
  void Refresh(Object& root) {
    Object* one = &root;
    Refresh({&one, 1});
  }
  void Refresh(Component& component);
  /// The end of a tree: OnDisable, OnDestroy, then everything in it reads as none.
  void End(Object& root);
  void End(Component& component);

  World& world;
  std::string refusal;  // the message of the first WakeRefused

 private:
  using Snapshot = std::vector<Ref<Component>>;
  static void Collect(const Object& object, Snapshot& out);
  void Wake(Snapshot& components);
  void Create(Component& component);
  void Enable(Component& component);
  void Sleep(Component& component);
  void Destroyed(const Snapshot& components);
  void Forget(Object& object);
  void Forget(Component& component);
  bool IsRefused(const Component& component) const;
  template <class F> void Guard(Component& component, const char* hook, F&& call);

  std::vector<Ref<Object>> m_refused;
};
