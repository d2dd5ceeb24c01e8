#pragma once
#include "engine/render/canvas/Shape.h"

/// Cuts a quad at the edges of a rectangle. What is left are up to three quads, or none.
void ClipQuad(const ShapeCorner* quad, Vec2 low, Vec2 high, std::vector<ShapeCorner>& out);
