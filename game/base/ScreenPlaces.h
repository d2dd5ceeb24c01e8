#pragma once
// Where an object of a canvas is on the screen.
#include "engine/objects/Object.h"

/// Its lower left corner in the world, with the size that the rectangle has by itself.
Area GetWorldRect(const Rect& rect);

/// Where its pivot is on the screen, in pixels from the lower left.
Vec2 GetScreenPosition(const Object& onCanvas);
/// Puts it under that point of the screen.
void SetScreenPosition(Object& onCanvas, Vec2 screenPoint);
