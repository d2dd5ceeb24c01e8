#pragma once
#include "engine/render/canvas/Shape.h"
#include "engine/render/text/TextLayout.h"

/// What a text looks like once it is laid out. Lengths in the element's units.
struct TextLook {
  Colour colour;  // tags may choose another one, but never a stronger opacity
  float outline = 0;
  Colour outlineColour{0, 0, 0, 1};
  Vec2 shadow{0, 0};  // how far it is shifted; 0 for none
  Colour shadowColour{0, 0, 0, 0.5f};
  bool operator==(const TextLook&) const = default;
};

/// Makes a shape of a text whose room has its lower left at `corner`. Letters are drawn for that scale: build the shape
/// anew when the element has another one for longer than a movement.
void AddText(Shape& shape, const ShapedText& text, const TextLayout& layout, Vec2 corner, float pixelsPerUnit,
             const TextLook& look);
