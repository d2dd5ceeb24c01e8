#pragma once
#include <cstdint>

/// For drawing code: binds the indices of that many quads to the present vertex array: corners 0, 1, 2 and 0, 2, 3 of
/// each, as 32-bit numbers.
void BindQuadIndices(uint32_t quads);
