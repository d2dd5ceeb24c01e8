#include "engine/render/text/LetterPictures.h"

#include <cmath>
#include <ft2build.h>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace {
/// Into how many steps a pixel is divided for a letter's place. Large letters need fewer, as one can't see the difference.
int StepsFor(float pixels) { return pixels < 22 ? 4 : pixels < 44 ? 2 : 1; }

FT_Stroker Stroker(FT_Library library, float pixels) {
  static FT_Stroker stroker = nullptr;  // kept until the end of the program
  if (!stroker) FT_Stroker_New(library, &stroker);
  FT_Stroker_Set(stroker, FT_Fixed(pixels * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  return stroker;
}

/// Makes a white picture whose opacity is the letter's shape, with an empty pixel around it.
Picture PictureOf(const FT_Bitmap& bitmap) {
  Picture picture(int(bitmap.width) + 2, int(bitmap.rows) + 2);
  for (int y = 0; y < int(bitmap.rows); y++) {
    const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
    uint8_t* out = picture.At(1, picture.height - 2 - y);
    for (unsigned x = 0; x < bitmap.width; x++, out += 4) out[0] = out[1] = out[2] = out[3] = row[x];
  }
  return picture;
}

/// Makes the picture of a letter that is coloured. Such faces have one size, and are shown smaller like other pictures.
LetterPicture FindColoured(const LetterLook& look, uint32_t glyph) {
  FT_Face face = look.face->drawer();
  if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR)) return {};
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};
  Picture picture(int(bitmap.width), int(bitmap.rows));
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      const uint8_t* from = bitmap.buffer + y * bitmap.pitch + x * 4;
      uint8_t* to = picture.At(x, picture.height - 1 - y);
      to[0] = from[2], to[1] = from[1], to[2] = from[0], to[3] = from[3];
    }
  float scale = look.pixels / float(face->size->metrics.y_ppem);
  LetterPicture letter;
  letter.size = glm::round(Vec2(float(picture.width), float(picture.height)) * scale);
  letter.low = glm::round(Vec2(float(face->glyph->bitmap_left), float(face->glyph->bitmap_top - picture.height)) * scale);
  const Atlas::Place* place = Atlas::Get().Find(*Sprite::Of(NewTexture(std::move(picture))), letter.size);
  if (!place) return {};
  letter.place = *place;
  return letter;
}

LetterPicture Draw(const LetterLook& look, uint32_t glyph, float shift) {
  if (look.face->hasColours()) return FindColoured(look, glyph);
  LetterPicture letter;
  FT_Face face = look.face->drawer();
  FT_Set_Char_Size(face, 0, FT_F26Dot6(look.pixels * 64 + 0.5f), 0, 0);
  FT_Glyph drawn = nullptr;
  // Moves horizontal strokes to whole pixels, so that they are sharp. The widths stay the same.
  if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) || FT_Get_Glyph(face->glyph, &drawn)) return letter;
  FT_Matrix slant{0x10000, look.slanted ? 0x3400 : 0, 0, 0x10000};
  FT_Vector move{FT_Pos(shift * 64), 0};
  FT_Glyph_Transform(drawn, &slant, &move);
  if (look.outline > 0) FT_Glyph_StrokeBorder(&drawn, Stroker(face->glyph->library, look.outline), false, true);
  if (FT_Glyph_To_Bitmap(&drawn, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    auto bitmap = reinterpret_cast<FT_BitmapGlyph>(drawn);
    if (bitmap->bitmap.width > 0 && bitmap->bitmap.width < unsigned(Atlas::pageSide) - 2 &&
        bitmap->bitmap.rows < unsigned(Atlas::pageSide) - 2) {
      letter.place = Atlas::Get().Add(PictureOf(bitmap->bitmap));
      letter.size = Vec2(float(bitmap->bitmap.width), float(bitmap->bitmap.rows));
      letter.low = Vec2(float(bitmap->left), float(bitmap->top) - letter.size.y);
    }
  }
  FT_Done_Glyph(drawn);
  return letter;
}
}  // namespace

LetterPictures& LetterPictures::Get() {
  static LetterPictures pictures;
  return pictures;
}

LetterPictures::Set& LetterPictures::For(const LetterLook& look) {
  if (m_generation != Atlas::Get().generation()) {
    m_generation = Atlas::Get().generation();
    m_sets.clear();
  }
  uint64_t size = uint64_t(look.pixels * 64 + 0.5f), outline = uint64_t(look.outline * 16 + 0.5f);
  uint64_t key = uint64_t(look.face->number()) << 48 | size << 24 | outline << 8 | uint64_t(look.slanted);
  auto [place, isNew] = m_sets.try_emplace(key);
  if (isNew) {
    place->second.m_look = look;
    place->second.m_steps = look.face->hasColours() ? 1 : StepsFor(look.pixels);
  }
  return place->second;
}

const LetterPicture& LetterPictures::Set::Find(uint32_t glyph, float x) {
  int step = int((x - std::floor(x)) * float(m_steps));
  auto [place, isNew] = m_pictures.try_emplace(glyph * 4 + uint32_t(step));
  if (isNew) place->second = Draw(m_look, glyph, float(step) / float(m_steps));
  return place->second;
}
