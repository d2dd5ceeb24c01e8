#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/render/text/Fonts.h"
#include "engine/render/text/Markup.h"

/// Of pictures between letters, in terms of the text's size.
inline constexpr float inlinePictureHeight = 1.2f;

/// A text whose letters are chosen and joined, but not yet put on lines. All lengths are for a size of 1, so that
/// one shaping serves every size and width.
struct ShapedText {
  struct Letter {
    uint32_t glyph;  // the number of its form in the face
    int index;       // of its first 16-bit unit in the text
    float advance;
    Vec2 offset;
    uint32_t run;
  };
  /// Letters of one face, one format and one direction.
  struct Run {
    FontFace* face;
    const TextFormat* format;
    uint8_t level;  // odd: from right to left; see the Unicode rules for both directions
    bool slanted;   // when drawn, for want of italic letters
    int picture;    // in the text's pictures; -1 for letters
    bool IsReversed() const { return level & 1; }
  };

  ShapedText() = default;
  ShapedText(MarkedText text, std::string_view font, bool bold, bool italic);
  ShapedText(ShapedText&&) = default;
  ShapedText& operator=(ShapedText&&) = default;

  /// After `marked` has changed; in the memory of the text before.
  void Shape(std::string_view font, bool bold, bool italic);

  MarkedText marked;
  const FontChain* fonts = nullptr;
  std::vector<Run> runs;
  std::vector<Letter> letters;  // in the order of reading
  bool hasReversed = false;

  /// Whether a line may end before that 16-bit unit.
  bool MayBreakBefore(int index) const;

 private:
  void ShapeParagraph(int begin, int end);
  void ShapeLevel(int begin, int end, uint8_t level);
  void ShapeRun(int begin, int end, Run run);
  void AddPicture(int index, Run run);

  mutable std::vector<bool> m_breaks;  // found when first asked for
  int m_pictures = 0;
  bool m_bold = false, m_italic = false;
  std::string m_font;
};
