#pragma once
#include <vector>

#include "engine/base/Describe.h"
#include "engine/objects/Rect.h"
#include "engine/render/text/ShapedText.h"

enum class TextAlign { Left, Center, Right };
ENUM(TextAlign, Left, Center, Right)
enum class TextPlace { Top, Middle, Bottom };
ENUM(TextPlace, Top, Middle, Bottom)

/// How a text is divided into lines. Sizes are in units.
struct TextFlow {
  float size = 32;
  /// If `maxSize` isn't 0, the text takes the largest size between these two at which it has room.
  float minSize = 0;
  float maxSize = 0;
  bool wrap = true;
  /// If this isn't 0, the text has at most so many lines, and ends in "…" if it is longer.
  int maxLines = 0;
  float lineSpacing = 1;
  TextAlign align = TextAlign::Left;
  TextPlace place = TextPlace::Top;
  bool operator==(const TextFlow&) const = default;
};

/// Where all letters of a text stand, counted from the lower left corner. It refers to the ShapedText, which must stay.
struct TextLayout {
  /// Letters of a Run that stand on the same line, from left to right.
  struct Piece : ShapedText::Run {
    float size;
    uint32_t firstLetter, letterCount;
  };
  struct Letter {
    uint32_t glyph;
    int index;   // where it begins in the text
    Vec2 place;  // its lower left corner
    float advance;
  };
  struct Line {
    int begin, end;  // where it begins and ends in the text
    float left, bottom, height;
    uint32_t firstPiece, pieceCount;
  };
  std::vector<Line> lines;
  std::vector<Piece> pieces;
  std::vector<Letter> letters;
  float size = 0;      // the size that the letters have got
  Vec2 extent{0, 0};   // the width of the widest line, and the height of all
  bool isCut = false;  // whether it ends in "…"

  /// If the width or the height of `room` is 0, there is no limit.
  TextLayout(const ShapedText& text, const TextFlow& flow, Vec2 room) { Set(text, flow, room); }
  TextLayout() = default;
  /// Like making a new one, but faster.
  void Set(const ShapedText& text, const TextFlow& flow, Vec2 room);

  /// Which of the text's links is at this point. −1 for none.
  int LinkAt(Vec2 point) const;
  /// The caret before this place in the text: an area without width, as high as the line.
  Area CaretAt(int index) const;
  /// The place in the text that is nearest to a point.
  int IndexAt(Vec2 point) const;

 private:
  const Line* LineAt(float y) const;
  template <class F> void EachLetter(const Line& line, F&& visit) const;
};

/// The size that a text needs if its lines may be so wide. 0 means any width.
Vec2 PreferredSize(const ShapedText& text, const TextFlow& flow, float width = 0);
