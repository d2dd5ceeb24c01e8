/*
 * Turns a finished layout into textured quads in pixels. AddText passes over the same pieces for
 * the shadow, the outline and the letters, in this order, so that later layers cover earlier ones,
 * and adds inline pictures last. Places are added up in units, multiplied by the scale, and then
 * moved to whole pixels.
 */
#include "engine/render/text/TextShape.h"

#include <cmath>

#include "engine/render/text/LetterPictures.h"

namespace {
class TextPainter {
 public:
  TextPainter(Shape& shape, const ShapedText& text, const TextLayout& layout, Vec2 corner, float scale)
      : m_shape(shape), m_text(text), m_layout(layout), m_corner(corner), m_scale(scale) {}

  /// Adds all letters. `colour` returns the colour of each part.
  template <class C> void AddLetters(float outline, Vec2 shift, C&& colour) {
    for (const TextLayout::Piece& piece : m_layout.pieces) {
      if (piece.picture >= 0) continue;
      LetterPictures::Set& pictures =
          LetterPictures::Get().For({piece.face, piece.size * m_scale, piece.slanted, outline * m_scale});
      Colour32 own = colour(piece);
      for (uint32_t i = piece.firstLetter; i < piece.firstLetter + piece.letterCount; i++) {
        const TextLayout::Letter& letter = m_layout.letters[i];
        Vec2 place = (m_corner + letter.place + shift) * m_scale;
        // Find gets x with its fraction, while the quad begins at the whole pixel below it; y is
        // rounded to the nearest. A place of (10.7, 20.6) becomes (10, 21).
        const LetterPicture& picture = pictures.Find(letter.glyph, place.x);
        if (picture.size.x == 0) continue;
        Vec2 low = Vec2(std::floor(place.x), std::floor(place.y + 0.5f)) + picture.low;
        m_shape.AddQuad(low, low + picture.size, picture.place.low, picture.place.high, picture.place.page, own);
      }
    }
  }

  void AddPictures(float opacity) {
    for (const TextLayout::Piece& piece : m_layout.pieces) {
      if (piece.picture < 0 || piece.letterCount == 0) continue;
      const Sprite* sprite = m_text.marked.pictures[size_t(piece.picture)].Get();
      if (!sprite || sprite->size.y <= 0) continue;
      float height = piece.size * inlinePictureHeight, unitsPerPixel = height / sprite->size.y;
      const Atlas::Place* source = Atlas::Get().Find(*sprite, sprite->size * unitsPerPixel * m_scale);
      if (!source) continue;
      const TextLayout::Letter& letter = m_layout.letters[piece.firstLetter];
      Vec2 cut = Vec2(sprite->trimmed.left, sprite->trimmed.bottom) * unitsPerPixel;
      // Centres the picture on half the height of capitals. At size 20 it is 24 high and begins at
      // 7 − 12 = −5, so it reaches from 5 below the baseline to 19 above. `cut` then makes up for
      // the trimmed edges.
      Vec2 low = m_corner + letter.place + Vec2(0, piece.size * capitalHeight / 2 - height / 2) + cut;
      Vec2 size = Vec2(sprite->visible) * unitsPerPixel;
      low = glm::floor(low * m_scale + 0.5f);
      m_shape.AddQuad(low, low + glm::floor(size * m_scale + 0.5f), source->low, source->high, source->page,
                      Colour{1, 1, 1, opacity});
    }
  }

 private:
  static constexpr float capitalHeight = 0.7f;
  Shape& m_shape;
  const ShapedText& m_text;
  const TextLayout& m_layout;
  Vec2 m_corner;
  float m_scale;
};
}  // namespace

void AddText(Shape& shape, const ShapedText& text, const TextLayout& layout, Vec2 corner, float pixelsPerUnit,
             const TextLook& look) {
  shape.letterScale = pixelsPerUnit;
  size_t layers = size_t(1) + (look.outline > 0) + (look.shadow != Vec2(0));
  // Four corners for each letter in each layer: three letters with an outline need 3 × 2 × 4 = 24.
  shape.corners.reserve(shape.corners.size() + layout.letters.size() * layers * 4);
  TextPainter painter(shape, text, layout, corner, pixelsPerUnit);
  auto faded = [&](Colour colour) {
    colour.a *= look.colour.a;
    return Colour32(colour);
  };
  if (look.shadow != Vec2(0)) painter.AddLetters(look.outline, look.shadow, [&](auto&) { return faded(look.shadowColour); });
  if (look.outline > 0) painter.AddLetters(look.outline, {0, 0}, [&](auto&) { return faded(look.outlineColour); });
  painter.AddLetters(0, {0, 0}, [&](const TextLayout::Piece& piece) {
    // Letters with colours of their own follow the text's opacity, but neither its colour nor that
    // of a tag.
    if (piece.face->hasColours()) return faded({});
    // The text's own colour already contains its opacity. Passing it through `faded` would apply
    // it twice and turn 0.5 into 0.25.
    return piece.format->colour ? faded(*piece.format->colour) : Colour32(look.colour);
  });
  painter.AddPictures(look.colour.a);
}
