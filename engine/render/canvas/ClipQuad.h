#pragma once
#include "engine/render/canvas/Shape.h"

/// Adds what remains of a quad within a rectangle: nothing, or up to three quads.
void ClipQuad(const ShapeCorner* quad, Vec2 low, Vec2 high, std::vector<ShapeCorner>& out);
