#include "engine/render/world/Mesh.h"

#include <GLES3/gl3.h>
#include <cstddef>

namespace {
const void* At(size_t offset) { return reinterpret_cast<const void*>(offset); }

/// Tells OpenGL where a corner's values are, in the order of the shader part "world".
void DescribeMeshCorners() {
  using Corner = Mesh::Corner;
  constexpr GLsizei step = sizeof(Corner);
  for (GLuint place = 0; place < 7; place++) glEnableVertexAttribArray(place);
  glVertexAttribPointer(0, 3, GL_FLOAT, false, step, At(offsetof(Corner, place)));
  glVertexAttribPointer(1, 3, GL_FLOAT, false, step, At(offsetof(Corner, normal)));
  glVertexAttribPointer(2, 2, GL_FLOAT, false, step, At(offsetof(Corner, uv)));
  glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, true, step, At(offsetof(Corner, colour)));
  glVertexAttribPointer(4, 2, GL_FLOAT, false, step, At(offsetof(Corner, extra)));
  glVertexAttribIPointer(5, 4, GL_UNSIGNED_BYTE, step, At(offsetof(Corner, bones)));
  glVertexAttribPointer(6, 4, GL_UNSIGNED_BYTE, true, step, At(offsetof(Corner, weights)));
}
}  // namespace

void Mesh::Changed() {
  static uint64_t lastChange = 0;
  m_changes = ++lastChange;  // so that another mesh at the same place in memory never has the same number
  m_changed = true;
  m_bounds = {};
  for (const Corner& corner : corners) m_bounds.Add(corner.place);
}

void Mesh::BringToCard() const {
  bool isNew = !m_layout;
  if (isNew) {
    m_layout = GpuName(GpuKind::VertexArray);
    m_corners = GpuName(GpuKind::Buffer);
    m_indices = GpuName(GpuKind::Buffer);
  }
  glBindVertexArray(*m_layout);
  if (!isNew && !m_changed) return;
  m_changed = false;
  glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, *m_indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
  if (isNew) DescribeMeshCorners();
}

void Mesh::Draw(size_t part) const {
  BringToCard();
  Part drawn = part < parts.size() ? parts[part] : Part{0, uint32_t(indices.size())};
  glDrawElements(GL_TRIANGLES, GLsizei(drawn.count), GL_UNSIGNED_INT, At(drawn.first * sizeof(uint32_t)));
}
