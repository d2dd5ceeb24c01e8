#pragma once
#include <vector>

#include "engine/objects/World.h"

/// Copies of one template that are used again and again: toasts, damage numbers, icons. A copy is free while it or an object
/// above it is switched off.
class SimplePool {
 public:
  /// Makes `size` copies at once. Unless `keepPosition` is true, they get the local position 0 and the scale 1.
  SimplePool(Template source, int size, bool willGrow, Object* parent, bool keepPosition = false);

  /// Switches the first free copy on, and gives it. Empty if all are in use and the pool may not grow.
  Ref<Object> Get();
  Ref<Object> Get(Vec3 position, Quat rotation);
  void DisableAll();
  int Count() const;
  int GetActiveCount() const;

 private:
  Object* FirstFree() const;
  Ref<Object> Copy();

  Template m_source;
  bool m_willGrow;
  bool m_keepPosition;
  Ref<Object> m_parent;
  std::vector<Ref<Object>> m_pool;  // all copies, the oldest first
};
