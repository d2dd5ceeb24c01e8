#include "engine/ui/Graphic.h"

#include "engine/objects/Object.h"
#include "engine/render/canvas/Atlas.h"

void Graphic::MarkChanged() {
  m_stale = true;
  object->MarkChanged(ChangedLook);
}

void VertexEffect::MarkChanged() { object->MarkChanged(ChangedLook); }

void Graphic::SetColor(const Colour& color) {
  if (color == m_color) return;
  m_color = color;
  MarkChanged();
}

void Graphic::SetTint(const Colour& tint) {
  if (tint == m_tint) return;
  m_tint = tint;
  MarkChanged();
}

Colour Graphic::ShownColour() const {
  return {m_color.r * m_tint.r, m_color.g * m_tint.g, m_color.b * m_tint.b, m_color.a * m_tint.a};
}

void Graphic::SetMaterial(Asset<Material> material) {
  if (material == m_material.shared()) return;
  m_material = MaterialSlot(std::move(material));
  MarkChanged();
}

Material& Graphic::OwnMaterial() {
  Asset<Material> before = m_material.shared();
  Material& own = m_material.Own();
  if (!(before == m_material.shared())) MarkChanged();
  return own;
}

const Shape& Graphic::ShapeFor(const Area& area, float pixelsPerUnit, bool grey, bool& askAgain) {
  // While something grows or shrinks, its shape is only stretched, until it rests or the difference is visible. What was built
  // while it was very small must be built anew: it has a small copy of its picture, or no letters.
  bool grew = pixelsPerUnit > m_builtScale;
  bool wrongScale = m_shape.letterScale > 0 ? pixelsPerUnit != m_builtScale : grew;
  bool moves = pixelsPerUnit != m_lastScale;
  m_lastScale = pixelsPerUnit;
  if (wrongScale && moves && pixelsPerUnit > m_builtScale * 0.6f && pixelsPerUnit < m_builtScale * 1.6f) {
    wrongScale = false;
    askAgain = true;
  }
  if (m_stale || wrongScale || area != m_builtArea || grey != m_grey || Atlas::Get().generation() != m_builtGeneration)
    BuildAll(area, pixelsPerUnit, grey);
  askAgain |= m_askAgain;
  return m_shape;
}

void Graphic::BuildAll(const Area& area, float pixelsPerUnit, bool grey) {
  m_shape.Clear();
  m_askAgain = false;
  Build(m_shape, area, pixelsPerUnit);
  if (grey && !m_material)
    for (ShapeCorner& corner : m_shape.corners) corner.extra.x = 1;
  object->Each<VertexEffect>([&](VertexEffect& effect) {
    if (effect.IsAwake()) effect.Modify(m_shape);
  });
  m_stale = m_askAgain;
  m_builtArea = area;
  m_builtScale = pixelsPerUnit;
  m_grey = grey;
  m_builtGeneration = Atlas::Get().generation();
}
