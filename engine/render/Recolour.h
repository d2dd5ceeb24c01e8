#pragma once
#include <vector>

#include "engine/base/Math.h"
#include "engine/render/Picture.h"

/// An area's colour, running from the bottom of the picture to its top.
struct AreaColour {
  Colour bottom;
  Colour top;
  AreaColour(Colour colour) : bottom(colour), top(colour) {}
  AreaColour(Colour low, Colour high) : bottom(low), top(high) {}
};

/// Colours the areas of a picture that is drawn in greys, on any thread. The shader part "recolour" does the same on the
/// card.
///
/// The mask holds four maps above each other, the first at the bottom. Their red, green and blue say how much of the
/// colours 1 to 3, 4 to 6, 7 to 9 and 10 to 12 a place takes. Light is added on top. Without mask or light nothing is
/// coloured or lit.
Picture Recolour(const Picture& base, const Picture* mask, const Picture* light, const std::vector<AreaColour>& colours);
