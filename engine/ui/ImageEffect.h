#pragma once
#include "engine/ui/Graphic.h"

/// Greys or tints the graphics on its object alone; what lies below keeps its look. Costs no draw call of its own.
class ImageEffect : public VertexEffect {
 public:
  /// How grey, from 0 to 1.
  float effectFactor() const { return m_effectFactor; }
  void SetEffectFactor(float factor);
  /// Multiplies the colours, as far as the factor (0 to 1) says.
  void SetEffectColor(Colour color, float factor = 1);
  void Modify(Shape& shape) override;

 private:
  float m_effectFactor = 0;
  Colour m_effectColor;
  float m_colorFactor = 1;
  COMPONENT(ImageEffect, VertexEffect,
            NAMED(m_effectFactor, "effectFactor") NAMED(m_effectColor, "effectColor") NAMED(m_colorFactor, "colorFactor"))
};
