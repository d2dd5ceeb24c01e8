#pragma once
#include <functional>

#include "engine/render/Material.h"
#include "engine/render/world/Box.h"
#include "engine/render/world/View.h"

/// Draws lines around things that a camera sees from near. It finds them in a picture that says which surface lies where, so that
/// they have the same width even on a rough mesh. For that picture, meshes whose shader knows _Mark are drawn once more, with
/// MARKS defined.
class EvenLines {
 public:
  enum class Step { None, Marking, Drawing };
  /// Tells renderers which of the two pictures is being drawn.
  static Step step;

  /// Finds the lines of all that `draw` draws within `box`. `width` is that of the outermost line, in pixels.
  void Find(const View& view, const Box& box, float width, const std::function<void()>& draw);
  /// Draws the lines, except where something nearer hides them.
  void Draw();

 private:
  void Within(const std::function<void()>& draw) const;

  Asset<Material> m_borders, m_spread, m_lines;
  IVec2 m_low{0, 0}, m_size{0, 0};  // the part of the picture that has lines
};
