#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/render/text/Fonts.h"
#include "engine/render/text/Markup.h"

/// How high pictures between letters are, for a size of 1.
inline constexpr float inlinePictureHeight = 1.2f;

/// A text whose letters have been chosen, but not yet divided into lines. All lengths are for a size of 1, so that it can be
/// shown in any size and width.
struct ShapedText {
  struct Letter {
    uint32_t glyph;  // which form of the letter it is in the font
    int index;       // where it begins in the text
    float advance;
    Vec2 offset;
    uint32_t run;
  };
  /// Letters with the same font, format and direction.
  struct Run {
    FontFace* face;
    const TextFormat* format;
    uint8_t level;  // if it is odd, the letters go from right to left, as in Arabic
    bool slanted;   // the letters must be slanted, as the font has no italic ones
    int picture;    // the index of the picture that stands here; −1 for letters
    bool IsReversed() const { return level & 1; }
  };

  ShapedText() = default;
  ShapedText(MarkedText text, std::string_view font, bool bold, bool italic);
  ShapedText(ShapedText&&) = default;
  ShapedText& operator=(ShapedText&&) = default;

  /// Call this after `marked` has changed.
  void Shape(std::string_view font, bool bold, bool italic);

  MarkedText marked;
  const FontChain* fonts = nullptr;
  std::vector<Run> runs;
  std::vector<Letter> letters;  // in the order in which they are read
  bool hasReversed = false;

  /// Whether a line may end before this place in the text.
  bool MayBreakBefore(int index) const;

 private:
  void ShapeParagraph(int begin, int end);
  void ShapeLevel(int begin, int end, uint8_t level);
  void ShapeRun(int begin, int end, Run run);
  void AddPicture(int index, Run run);

  mutable std::vector<bool> m_breaks;  // empty until somebody asks
  int m_pictures = 0;
  bool m_bold = false, m_italic = false;
  std::string m_font;
};
