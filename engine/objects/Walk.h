#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/objects/Object.h"

class World;

/// Wakes the components of a tree, or puts them to sleep. It makes a list of them first, and checks each again when its turn
/// comes, as hooks may move, switch or destroy anything.
struct Walk {
  explicit Walk(World& world) : world(world) {}

  /// Call this after a change of what is active. Components that must sleep come first, children before parents; then all
  /// OnCreate that are due, and then all OnEnable, by the order of their classes, parents before children.
  void Refresh(std::span<Object* const> roots);
  void Refresh(Object& root) {
    Object* one = &root;
    Refresh({&one, 1});
  }
  void Refresh(Component& component);
  /// Ends a tree: calls OnDisable and OnDestroy, and then every Ref to something in it is null.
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
