#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Math.h"
#include "engine/objects/Rect.h"
#include "engine/render/Texture.h"

/// A colour with 8 bits for each part. It isn't multiplied by its opacity.
struct Colour32 {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  Colour32() = default;
  Colour32(Colour colour);
  bool operator==(const Colour32&) const = default;
};

struct ShapeCorner {
  Vec2 place;  // in the element's units
  Vec2 uv;
  float page = 0;  // the atlas's page
  Colour32 colour;
  /// Two more numbers for materials. In the usual one x says how grey the corner is, from 0 to 1. If 2 is added to that, y is the
  /// distance from the middle of a band of light. If 4 is added, y turns the hue, in radians.
  Vec2 extra{0, 0};
};

/// How an element of a canvas looks: quads, in its own units. VertexEffects can change them.
struct Shape {
  /// Each quad has four: lower left, upper left, upper right, lower right. In a triangle the last two are the same.
  std::vector<ShapeCorner> corners;
  /// Empty if everything is in the Atlas.
  Asset<Texture> texture;
  /// Whether edges are moved to whole pixels, so that they are sharp. This happens only while the element isn't rotated.
  bool sharpEdges = true;
  /// For letters, as they are drawn for one size: how many pixels are a unit. Then all places are in pixels. 0 if there are no
  /// letters.
  float letterScale = 0;

  void Clear();
  void AddQuad(Vec2 low, Vec2 high, Vec2 uvLow, Vec2 uvHigh, float page, Colour32 colour);
};
