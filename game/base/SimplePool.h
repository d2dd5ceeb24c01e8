#pragma once
#include <vector>

#include "engine/objects/World.h"

/// Copies of one template that are used again: toasts, damage numbers, icons. A copy is free while it is inactive, by its
/// own flag or by one above it.
class SimplePool {
 public:
  /// Makes `size` copies at once. Unless `keepPosition`, copies get the local position 0 and the scale 1.
  SimplePool(Template source, int size, bool willGrow, Object* parent, bool keepPosition = false);

  /// The first free copy, switched on; none when all are in use and the pool may not grow.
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
  std::vector<Ref<Object>> m_pool;  // every copy made, in the order of making
};
