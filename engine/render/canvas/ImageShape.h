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
  /// Pixels of the picture for each unit: the size of borders and tiles follows from it.
  float pixelsPerUnit = 1;
  bool fillCentre = true;  // of a sliced or tiled one
  FillMethod fillMethod = FillMethod::Radial360;
  float fillAmount = 1;
  bool fillClockwise = true;
  /// Horizontal: left, right. Vertical: bottom, top. Radial90: the corners from bottom left, clockwise.
  /// Radial180: bottom, left, top, right. Radial360: bottom, right, top, left.
  int fillOrigin = 0;
  /// On the screen, for each unit; 0: not known. Lets a picture that is shown much smaller than it is look smooth.
  float screenPixels = 0;
};

/// Whether the picture's borders keep their size: in a sliced one, and in one that fills along a line.
bool IsSliced(const Sprite* sprite, const ImageLook& look);

/// Adds a picture to an empty shape; without one, a plain rectangle of that colour.
void AddImage(Shape& shape, const Sprite* sprite, const Area& area, const ImageLook& look, Colour colour);

/// The largest rectangle within `area` that has the proportions of `size`, placed by the pivot.
Area KeepAspect(const Area& area, Vec2 size, Vec2 pivot);
