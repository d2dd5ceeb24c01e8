#pragma once
#include <string>

#include "tools/pictures/Drawing.h"

/// The parts of a figure that moves in the world. Each is drawn alone and cut out, and all are packed into one picture.
struct DrawnParts {
  DrawnParts(const Drawing& drawing, float scale);

  float scale;  // smaller than the wanted one if the parts wouldn't fit
  Picture picture;
  Picture mask, light;  // at a half and at a quarter of the scale; only for a drawing with `recolor`
  int maps = 15;        // a bit for each of the four maps that the mask has
  /// What the sprite's line says of the parts. engine/render/Loaders.cpp reads it.
  std::string text;
};
