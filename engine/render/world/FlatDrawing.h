#pragma once
#include <vector>

#include "engine/render/Material.h"

/// A corner of something flat that is placed anew in every frame: sprites, particles, trails.
struct FlatCorner {
  Vec3 place;  // in the world
  Vec2 uv;
  uint32_t colour;
  Vec2 extra{0, 0};
};

/// Four bytes, red first.
uint32_t PackColour(const Colour& colour);

/// Draws quads of four corners each. `values` stand above the material's.
void DrawFlat(const std::vector<FlatCorner>& corners, const Material& material, const Properties& values, Vec3 normal,
              const std::string& defines = {});
