#pragma once
#include "engine/ui/Graphic.h"

/// Shows only the first letters of the label on its object. Each stands where it will in the whole text, so no word jumps to
/// another line while it grows.
class LetterReveal : public VertexEffect {
 public:
  /// 0 to 1.
  void Show(float share);
  void Modify(Shape& shape) override;

 private:
  float m_share = 1;
  COMPONENT(LetterReveal, VertexEffect)
};
