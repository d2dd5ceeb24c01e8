#pragma once
#include <functional>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/world/Box.h"
#include "engine/render/world/View.h"

class RenderTexture;

/// Draws lines around the figures that a camera sees, and between their surfaces. It finds them in a small picture of each figure
/// that says which surface lies where, so that they are even on a rough mesh. For that picture, meshes whose shader knows _Mark
/// are drawn once more, with MARKS defined. Lines are thinner when the figure is farther away, like those of drawings.
class EvenLines {
 public:
  /// Tells renderers that the picture of marks is being drawn.
  static bool isMarking;

  EvenLines();
  /// Finds the lines of the figure that `draw` draws within `box`. `width` is that of the line around it, in units of the world.
  /// Call this before the camera draws, for the nearest figure first.
  void Find(const View& view, const Box& box, float width, const std::function<void()>& draw);
  /// Draws the lines of all figures that are at least this far away, except where something nearer hides them. Each figure's
  /// lines are drawn only once.
  void Draw(float distance);

 private:
  struct Figure {
    float distance;
    IVec2 low, size;  // where in the camera's picture
    RenderTexture* lines;
  };
  /// The part of the picture that the box covers, and some pixels around it.
  Figure Place(const View& view, const Box& box, float margin) const;
  void Mark(const View& view, const Figure& figure, const std::function<void()>& draw);
  void Spread(const Figure& figure, float width);

  Asset<Material> m_borders, m_spread, m_lines, m_over;
  std::vector<Figure> m_figures;
};
