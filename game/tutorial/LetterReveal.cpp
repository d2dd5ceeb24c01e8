#include "game/tutorial/LetterReveal.h"

#include <utility>

void LetterReveal::Show(float share) {
  if (std::exchange(m_share, share) != share) MarkChanged();
}

void LetterReveal::Modify(Shape& shape) {
  size_t letters = shape.corners.size() / 4;
  for (size_t corner = size_t(float(letters) * m_share) * 4; corner < shape.corners.size(); corner++)
    shape.corners[corner].colour.a = 0;
}
