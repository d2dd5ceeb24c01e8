#pragma once
#include "engine/render/canvas/Shape.h"
#include "engine/render/text/TextLayout.h"

/// How a text looks. Lengths are in units.
struct TextLook {
  Colour colour;  // tags can change it, but not make it more opaque
  float outline = 0;
  Colour outlineColour{0, 0, 0, 1};
  Vec2 shadow{0, 0};  // how far away it is; 0 for none
  Colour shadowColour{0, 0, 0, 0.5f};
  bool operator==(const TextLook&) const = default;
};

/// Adds a text to a shape. `corner` is the lower left one of its layout. The letters are drawn for this scale: build the shape
/// again when the scale has changed.
void AddText(Shape& shape, const ShapedText& text, const TextLayout& layout, Vec2 corner, float pixelsPerUnit,
             const TextLook& look);
