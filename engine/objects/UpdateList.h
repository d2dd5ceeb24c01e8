#pragma once
#include <vector>

class Component;

/// The components that are called in each frame, by the order of their classes, then by their creation. Components may come and
/// go while it runs: who leaves isn't called any more, and who joins is called from the next run on.
class UpdateList {
 public:
  using Hook = void (*)(Component&, float);
  /// `place` is the component's member that remembers where it stands in this list.
  UpdateList(Hook hook, int Component::*place) : m_hook(hook), m_place(place) {}

  void Add(Component& component);
  void Remove(Component& component);
  void Run(float seconds);

 private:
  void Tidy();
  Hook m_hook;
  int Component::*m_place;
  std::vector<Component*> m_components;  // null where one has left
  bool m_changed = false;
};
