/*
 * Sets the fields of the smaller graphics, marks a change only when a value differs, and builds
 * RawImage's single quad.
 */
#include "engine/ui/Shapes.h"

#include "engine/objects/Object.h"

void RawImage::SetTexture(Asset<Texture> texture) {
  if (texture == m_texture) return;
  m_texture = std::move(texture);
  MarkChanged();
}

void RawImage::SetWindow(const Area& window) {
  if (window == m_window) return;
  m_window = window;
  MarkChanged();
}

void RawImage::Build(Shape& shape, const Area& area, float) {
  // A shape built while the texture still loads isn't final, so another build is asked for.
  if (m_texture.status() == AssetStatus::Loading) AskAgain();
  if (!m_texture) return;
  shape.texture = m_texture;
  shape.AddQuad(area.corner(), {area.right(), area.top()}, m_window.corner(), {m_window.right(), m_window.top()}, 0,
                ShownColour());
}

void Mask::SetSoftEdges(Vec4 units) {
  if (units == m_softEdges) return;
  m_softEdges = units;
  object->MarkChanged(ChangedLook);
}
