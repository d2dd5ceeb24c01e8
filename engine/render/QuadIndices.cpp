#include "engine/render/QuadIndices.h"

#include <GLES3/gl3.h>
#include <vector>

#include "engine/render/Gpu.h"

/// All quads use the same buffer of indices. It grows when somebody needs more of them.
void BindQuadIndices(uint32_t quads) {
  static GpuName buffer;
  static uint32_t known = 0;
  if (!buffer) known = 0;
  if (!buffer) buffer = GpuName(GpuKind::Buffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *buffer);
  if (quads <= known) return;
  known = quads * 2;
  std::vector<uint32_t> indices;
  indices.reserve(size_t(known) * 6);
  for (uint32_t quad = 0; quad < known; quad++)
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(quad * 4 + corner);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
}
