#pragma once
#include <cstdint>

/// Lets the present vertex array draw so many quads: their corners 0, 1, 2 and 0, 2, 3 are triangles. The indices have 32 bits.
void BindQuadIndices(uint32_t quads);
