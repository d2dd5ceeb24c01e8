#pragma once
#include "engine/ui/Graphic.h"

/// Makes the graphics on its object grey, or gives them another colour. Objects below keep theirs. It needs no draw call of its
/// own.
class ImageEffect : public VertexEffect {
 public:
  /// How grey they are, from 0 to 1.
  void SetEffectFactor(float factor);
  /// Multiplies all colours by this one. With a factor below 1 it does so only partly.
  void SetEffectColor(Colour color, float factor = 1);
  void Modify(Shape& shape) override;

 private:
  float m_effectFactor = 0;
  Colour m_effectColor;
  float m_colorFactor = 1;
  COMPONENT(ImageEffect, VertexEffect,
            NAMED(m_effectFactor, "effectFactor") NAMED(m_effectColor, "effectColor") NAMED(m_colorFactor, "colorFactor"))
};
