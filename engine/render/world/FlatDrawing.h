#pragma once
#include <vector>

#include "engine/render/Material.h"

/// A corner of a sprite, a particle or a trail. They are made anew in each frame.
struct FlatCorner {
  Vec3 place;  // in the world
  Vec2 uv;
  uint32_t colour;
  Vec2 extra{0, 0};
};

/// A colour in four bytes, beginning with red.
uint32_t PackColour(const Colour& colour);

/// Draws quads, each with four corners. `values` count more than the material's.
void DrawFlat(const std::vector<FlatCorner>& corners, const Material& material, const Properties& values, Vec3 normal,
              const std::string& defines = {});
