#pragma once
#include <functional>

#include "engine/render/Material.h"
#include "engine/render/world/Box.h"
#include "engine/render/world/View.h"

/// Lines of one width around whatever a camera sees from near, found in its picture: so they are even on the roughest mesh.
/// Meshes whose shader knows _Mark are drawn twice, first with MARKS defined: into a picture that says which surface lies where.
class EvenLines {
 public:
  enum class Step { None, Marking, Drawing };
  /// Renderers look here for what they have to draw.
  static Step step;

  /// Marks what `draw` draws within `box`, and finds the borders. `width`: of the line around everything, in pixels.
  void Find(const View& view, const Box& box, float width, const std::function<void()>& draw);
  /// Over what has been drawn, and hidden by what lies before it.
  void Draw();

 private:
  void Within(const std::function<void()>& draw) const;

  Asset<Material> m_borders, m_spread, m_lines;
  IVec2 m_low{0, 0}, m_size{0, 0};  // the part of the picture that has lines
};
