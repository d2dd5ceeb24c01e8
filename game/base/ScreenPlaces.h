#pragma once
// Where an object of a canvas is on the screen.
#include "engine/objects/Object.h"

/// Gives the rectangle's lower left corner in the world, and its size before any scaling.
Area GetWorldRect(const Rect& rect);

/// Tells where the object's pivot is on the screen, in pixels from the lower left corner.
Vec2 GetScreenPosition(const Object& onCanvas);
/// Moves the object so that its pivot is at this point of the screen.
void SetScreenPosition(Object& onCanvas, Vec2 screenPoint);
