#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/Math.h"
#include "engine/objects/Rect.h"
#include "engine/render/Texture.h"

/// 8 bits each, not multiplied by opacity.
struct Colour32 {
  uint8_t r = 255, g = 255, b = 255, a = 255;
  Colour32() = default;
  Colour32(Colour colour);
  bool operator==(const Colour32&) const = default;
};

struct ShapeCorner {
  Vec2 place;  // in the element's units
  Vec2 uv;
  float page = 0;  // of the atlas
  Colour32 colour;
  /// A second texture coordinate, for materials that want one. The plain one takes x as how grey it is, from 0 to 1; 2 more, and
  /// y is the distance from the middle of a band of light; 4 more, and y turns its hue, in radians.
  Vec2 extra{0, 0};
};

/// What one element of a canvas shows: quads in its own units. Kept by the element until its look changes.
/// Vertex effects rewrite the corners.
struct Shape {
  /// Four for each quad: lower left, upper left, upper right, lower right. A triangle repeats its last one.
  std::vector<ShapeCorner> corners;
  /// None: all of it comes from the atlas.
  Asset<Texture> texture;
  /// Edges lie on whole pixels while the element isn't turned, which keeps them sharp.
  bool sharpEdges = true;
  /// For letters, which are drawn for one size: pixels for each unit. Their places are in pixels then. 0: no letters.
  float letterScale = 0;

  void Clear();
  void AddQuad(Vec2 low, Vec2 high, Vec2 uvLow, Vec2 uvHigh, float page, Colour32 colour);
};
