#pragma once
#include "engine/ui/Graphic.h"

/// Shows only the first letters of the label on its object. Each is already at its final place, so that no word jumps to the next
/// line while the text grows.
class LetterReveal : public VertexEffect {
 public:
  /// Sets which share of the letters is shown.
  void Show(float share);
  void Modify(Shape& shape) override;

 private:
  float m_share = 1;
  COMPONENT(LetterReveal, VertexEffect)
};
