#pragma once
#include <string>

#include "tools/pictures/Drawing.h"

/// The parts of a drawing side by side, for things that move in the world: each is drawn alone, cut out and packed.
struct DrawnParts {
  DrawnParts(const Drawing& drawing, float scale);

  float scale;  // smaller than asked for when they wouldn't fit
  Picture picture;
  Picture mask, light;  // of half and a quarter of the scale; only for a drawing that is recoloured
  int maps = 15;        // which of the four maps the mask holds, by bits
  /// For the sprite's line: read by engine/render/Loaders.cpp.
  std::string text;
};
