#pragma once
#include <vector>

#include "engine/objects/Object.h"
#include "engine/render/world/View.h"

/// Shows one of several objects: the first if the camera is near, and the last if it is far away.
class DetailLevels : public Component {
 public:
  std::vector<Ref<Object>> levels;
  /// How high the object must be for each level, as a share of the picture's height. The last level needs no number.
  std::vector<float> heights;

  /// Always shows this level from now on. With a negative number the distance decides again.
  void Force(int level);
  int level() const { return m_level; }
  /// Cameras call this before they draw.
  void Choose(const View& view, float fieldOfView);

 private:
  void Show(int level);
  int m_level = -1;
  int m_forced = -1;
  COMPONENT(DetailLevels, Component, FIELDS(levels, heights) CALLS(Force))
};
