#pragma once
#include "engine/base/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/render/canvas/Shape.h"

enum class ImageType { Simple, Sliced, Tiled, Filled };
ENUM(ImageType, Simple, Sliced, Tiled, Filled)
enum class FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 };
ENUM(FillMethod, Horizontal, Vertical, Radial90, Radial180, Radial360)

/// How a picture fills its rectangle.
struct ImageLook {
  ImageType type = ImageType::Simple;
  /// How many pixels of the picture are a unit. It decides how large borders and tiles are.
  float pixelsPerUnit = 1;
  bool fillCentre = true;  // whether a sliced or tiled picture has more than its borders
  FillMethod fillMethod = FillMethod::Radial360;
  float fillAmount = 1;
  bool fillClockwise = true;
  /// Horizontal: left, right. Vertical: bottom, top. Radial90: the corners from bottom left, clockwise.
  /// Radial180: bottom, left, top, right. Radial360: bottom, right, top, left.
  int fillOrigin = 0;
  /// How many pixels of the screen are a unit, or 0 if that isn't known. It lets pictures look smooth that are shown much smaller
  /// than they are.
  float screenPixels = 0;
};

/// Whether the picture's borders keep their size.
bool IsSliced(const Sprite* sprite, const ImageLook& look);

/// Fills an empty shape with a picture, or with a plain rectangle if there is none.
void AddImage(Shape& shape, const Sprite* sprite, const Area& area, const ImageLook& look, Colour colour);

/// The largest rectangle within `area` that has the proportions of `size`, placed by the pivot.
Area KeepAspect(const Area& area, Vec2 size, Vec2 pivot);
