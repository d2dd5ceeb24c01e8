#pragma once
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/world/View.h"

/// Shows one of several objects, the first from near, the last from far away.
class DetailLevels : public Component {
 public:
  std::vector<Ref<Object>> levels;
  /// By level: shown while the object is at least so high, as a share of the picture. The last one needs none.
  std::vector<float> heights;

  /// That one from now on, whatever the distance; below 0 the distance decides again.
  void Force(int level);
  int level() const { return m_level; }
  /// For cameras, before they draw.
  void Choose(const View& view, float fieldOfView);

 private:
  void Show(int level);
  int m_level = -1;
  int m_forced = -1;
  COMPONENT(DetailLevels, Component, FIELDS(levels, heights) CALLS(Force))
};
