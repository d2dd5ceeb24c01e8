#include "engine/render/world/FlatDrawing.h"

#include <GLES3/gl3.h>
#include <cstddef>

#include "engine/render/QuadIndices.h"

uint32_t PackColour(const Colour& colour) {
  auto byte = [](float value) { return uint32_t(Clamp01(value) * 255 + 0.5f); };
  return byte(colour.r) | byte(colour.g) << 8 | byte(colour.b) << 16 | byte(colour.a) << 24;
}

namespace {
/// Tells OpenGL where a corner's values are, in the order of the shader part "world". All corners have the same normal.
void DescribeFlatCorners() {
  auto part = [](GLuint place, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(FlatCorner),
                          reinterpret_cast<const void*>(offset));
  };
  part(0, 3, GL_FLOAT, offsetof(FlatCorner, place));
  part(2, 2, GL_FLOAT, offsetof(FlatCorner, uv));
  part(3, 4, GL_UNSIGNED_BYTE, offsetof(FlatCorner, colour));
  part(4, 2, GL_FLOAT, offsetof(FlatCorner, extra));
}
}  // namespace

void DrawFlat(const std::vector<FlatCorner>& corners, const Material& material, const Properties& values, Vec3 normal,
              const std::string& defines) {
  static GpuName layout, buffer;
  const Shader::Program* program = corners.empty() ? nullptr : material.Use(defines, &values);
  if (!program) return;
  static const Matrix inWorld(1);
  glUniformMatrix4fv(program->Place("objectToWorld"), 1, false, &inWorld[0][0]);
  bool isNew = !layout;
  if (isNew) layout = GpuName(GpuKind::VertexArray);
  if (isNew) buffer = GpuName(GpuKind::Buffer);
  glBindVertexArray(*layout);
  glBindBuffer(GL_ARRAY_BUFFER, *buffer);
  if (isNew) DescribeFlatCorners();
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(FlatCorner)), corners.data(), GL_STREAM_DRAW);
  glVertexAttrib3f(1, normal.x, normal.y, normal.z);
  BindQuadIndices(uint32_t(corners.size() / 4));
  glDrawElements(GL_TRIANGLES, GLsizei(corners.size() / 4 * 6), GL_UNSIGNED_INT, nullptr);
}
