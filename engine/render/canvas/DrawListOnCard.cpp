/*
 * Sends the corners and batches of a DrawList to the graphics card with OpenGL ES. Draw() uploads
 * the corners if they have changed and then goes through the batches in order. For each one
 * DrawBatch() picks a material, sets the texture and the matrix, lets UseMasks() set up the
 * stencil test and draws a range of quads. The order of the batches matters, since masks change
 * the stencil numbers that later batches are compared with.
 */
#include <GLES3/gl3.h>
#include <cstddef>

#include "engine/render/QuadIndices.h"
#include "engine/render/canvas/Atlas.h"
#include "engine/render/canvas/DrawList.h"

namespace {
Material CanvasMaterial(const char* name, const char* fragment) {
  return Material(std::make_shared<Shader>(name, std::string("#include \"canvas\"\n#ifdef FRAGMENT\n") + fragment + "\n#endif"));
}

// Needs the layout and the corners' buffer to be bound, because glVertexAttribPointer() stores the
// current buffer in the current layout.
void DescribeCorners() {
  auto part = [](GLuint place, GLint count, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, type == GL_UNSIGNED_BYTE, sizeof(ShapeCorner),
                          reinterpret_cast<const void*>(offset));
  };
  part(0, 2, GL_FLOAT, offsetof(ShapeCorner, place));
  part(1, 3, GL_FLOAT, offsetof(ShapeCorner, uv));  // the third number is the page of the atlas
  part(2, 4, GL_UNSIGNED_BYTE, offsetof(ShapeCorner, colour));
  part(3, 2, GL_FLOAT, offsetof(ShapeCorner, extra));
}

/// The stencil buffer counts the masks at each pixel. A picture is only drawn where this is the number of its masks.
void UseMasks(const DrawList::Batch& batch) {
  using Kind = DrawList::Batch::Kind;
  bool writes = batch.kind != Kind::Picture;
  glColorMask(!writes, !writes, !writes, !writes);
  if (!writes && batch.masks == 0) return;
  glEnable(GL_STENCIL_TEST);
  glStencilMask(0xff);
  // With no other mask around it, a raising batch turns 0 into 1, pictures within it have 1 mask,
  // and the lowering batch looks for 0 + 1 and restores 0. Overlapping quads of one mask raise a
  // pixel only once, as it no longer matches afterwards.
  glStencilFunc(GL_EQUAL, batch.masks + (batch.kind == Kind::LowerMask), 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, !writes ? GL_KEEP : batch.kind == Kind::RaiseMask ? GL_INCR : GL_DECR);
}

const Material& MaterialFor(const DrawList::Batch& batch) {
  // An `extra.x` of 4.3 gives floor(2.15 + 0.25) = 2, so the hue is turned, and the remaining 0.3
  // is the greyness. Thanks to the 0.25 a 2 that arrives as 1.999 still counts as a band of light.
  static const Material plain = CanvasMaterial("canvas", R"(void main() {
    colour = Texel(uv) * tint;
    float use = floor(extra.x / 2.0 + 0.25);  // as ShapeCorner says
    if (use == 1.0) colour.rgb += (vec3(colour.a) - colour.rgb) * smoothstep(1.0, 0.3, abs(extra.y)) *
                                     clamp(dot(colour.rgb, vec3(0.5)), 0.0, 0.7);
    if (use == 2.0) {
      vec3 grey = vec3(dot(colour.rgb, vec3(1.0 / 3.0))), middle = vec3(0.57735);
      colour.rgb = clamp(colour.rgb * cos(extra.y) + cross(middle, colour.rgb) * sin(extra.y) + grey * (1.0 - cos(extra.y)), 0.0, colour.a);
    }
    colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.3, 0.59, 0.11))), extra.x - use * 2.0);
  })");
  // Discarded pixels leave the stencil buffer as it is, so a mask has the outline of its picture
  // and not of its quads.
  static const Material mask = CanvasMaterial("mask", "void main() { colour = Texel(uv) * tint; if (colour.a < 0.5) discard; }");
  if (batch.kind != DrawList::Batch::Kind::Picture) return mask;
  return batch.material ? *batch.material : plain;
}

void DrawBatch(const DrawList::Batch& batch, const Matrix& toTarget, uint32_t atlas) {
  static const PropertyId mainTexture = PropertyIdOf("_MainTex");
  const Material& material = MaterialFor(batch);
  bool fromAtlas = batch.texture.status() == AssetStatus::Invalid;
  Properties own;
  if (!fromAtlas) own.Set(mainTexture, batch.texture);
  const Shader::Program* program = material.Use(fromAtlas ? "ATLAS" : "", &own);
  if (!program) return;
  if (fromAtlas) {
    glActiveTexture(GLenum(GL_TEXTURE0 + material.shader()->TextureUnit(mainTexture)));
    glBindTexture(GL_TEXTURE_2D_ARRAY, atlas);
  }
  glUniformMatrix4fv(program->Place("canvasToTarget"), 1, false, &toTarget[0][0]);
  UseMasks(batch);
  const void* first = reinterpret_cast<const void*>(size_t(batch.firstQuad) * 6 * sizeof(uint32_t));
  glDrawElements(GL_TRIANGLES, GLsizei(batch.quadCount * 6), GL_UNSIGNED_INT, first);
}
}  // namespace

Matrix DrawList::OverScreen(IVec2 size) {
  Matrix matrix(1);
  matrix[0][0] = 2 / float(size.x);
  matrix[1][1] = 2 / float(size.y);
  // Places from 0 to `size` become -1 to 1: with a width of 200, 150 becomes 150 * 2 / 200 - 1 =
  // 0.5.
  matrix[3] = {-1, -1, 0, 1};
  return matrix;
}

void DrawList::Draw(const Matrix& toTarget) const {
  if (m_batches.empty() || !Gpu::Context()) return;
  uint32_t atlas = Atlas::Get().OnCard();
  bool isNew = !m_buffer;
  if (isNew) {
    m_buffer = GpuName(GpuKind::Buffer);
    m_layout = GpuName(GpuKind::VertexArray);
  }
  glBindVertexArray(*m_layout);
  glBindBuffer(GL_ARRAY_BUFFER, *m_buffer);
  if (isNew) DescribeCorners();
  if (isNew || m_changed)
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(m_corners.size() * sizeof(ShapeCorner)), m_corners.data(), GL_DYNAMIC_DRAW);
  m_changed = false;
  BindQuadIndices(QuadCount());
  for (const Batch& batch : m_batches) DrawBatch(batch, toTarget, atlas);
  // The last batch may have been a mask, which turns colour writing off.
  glColorMask(true, true, true, true);
  glBindVertexArray(0);
}
