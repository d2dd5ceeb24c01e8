#include "engine/ui/ImageEffect.h"

#include <algorithm>
#include <cmath>

void ImageEffect::SetEffectFactor(float factor) {
  factor = Clamp01(factor);
  if (factor == m_effectFactor) return;
  m_effectFactor = factor;
  MarkChanged();
}

void ImageEffect::SetEffectColor(Colour color, float factor) {
  factor = Clamp01(factor);
  if (color == m_effectColor && factor == m_colorFactor) return;
  m_effectColor = color;
  m_colorFactor = factor;
  MarkChanged();
}

void ImageEffect::Modify(Shape& shape) {
  auto tinted = [&](uint8_t part, float by) { return uint8_t(float(part) * std::lerp(1.f, by, m_colorFactor) + 0.5f); };
  for (ShapeCorner& corner : shape.corners) {
    corner.extra.x = std::max(corner.extra.x, m_effectFactor);
    corner.colour.r = tinted(corner.colour.r, m_effectColor.r);
    corner.colour.g = tinted(corner.colour.g, m_effectColor.g);
    corner.colour.b = tinted(corner.colour.b, m_effectColor.b);
  }
}
