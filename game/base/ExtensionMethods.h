#pragma once
// Small things that many screens do with their objects.
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Object.h"

/// Its lower left corner in the world, with the size that the rectangle has by itself.
Area GetWorldRect(const Rect& rect);

/// Where its pivot is on the screen, in pixels from the lower left.
Vec2 GetScreenPosition(const Object& onCanvas);
/// Puts it under that point of the screen.
void SetScreenPosition(Object& onCanvas, Vec2 screenPoint);

/// Plays a clip that the object needn't know yet; gives it a player if it has none.
void CustomPlayAnimation(Object& object, const Asset<Clip>& clip, AtEnd atEnd);
/// Stops and forgets that clip again; the player goes with its last one.
void StopLoopAnimation(Object& object, const Asset<Clip>& clip);
