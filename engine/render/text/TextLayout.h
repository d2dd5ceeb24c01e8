#pragma once
#include <vector>

#include "engine/base/Describe.h"
#include "engine/objects/Rect.h"
#include "engine/render/text/ShapedText.h"

enum class TextAlign { Left, Center, Right };
ENUM(TextAlign, Left, Center, Right)
enum class TextPlace { Top, Middle, Bottom };
ENUM(TextPlace, Top, Middle, Bottom)

/// How a text is put on lines. Sizes in the element's units.
struct TextFlow {
  float size = 32;
  /// With a maximum above 0, the largest size between the two at which the whole text has room.
  float minSize = 0;
  float maxSize = 0;
  bool wrap = true;
  /// Above 0, the text keeps to so many lines and to the width; what has no room ends in "…".
  int maxLines = 0;
  float lineSpacing = 1;
  TextAlign align = TextAlign::Left;
  TextPlace place = TextPlace::Top;
  bool operator==(const TextFlow&) const = default;
};

/// Where everything of a text stands in a room whose lower left is at 0, 0. The shaped text has to stay.
struct TextLayout {
  /// Letters of one run on one line, from left to right.
  struct Piece : ShapedText::Run {
    float size;
    uint32_t firstLetter, letterCount;
  };
  struct Letter {
    uint32_t glyph;
    int index;   // in the text
    Vec2 place;  // on the baseline
    float advance;
  };
  struct Line {
    int begin, end;  // in the text
    float left, bottom, height;
    uint32_t firstPiece, pieceCount;
  };
  std::vector<Line> lines;
  std::vector<Piece> pieces;
  std::vector<Letter> letters;
  float size = 0;      // of the letters, as chosen
  Vec2 extent{0, 0};   // width of the widest line, height of all
  bool isCut = false;  // it ends in "…"

  /// A room of 0 in one direction has no limit there.
  TextLayout(const ShapedText& text, const TextFlow& flow, Vec2 room) { Set(text, flow, room); }
  TextLayout() = default;
  /// The same, in the memory of the lines before.
  void Set(const ShapedText& text, const TextFlow& flow, Vec2 room);

  /// The number of the link at a point, in the order of the text; -1 for none.
  int LinkAt(Vec2 point) const;
  /// Where a caret stands before a 16-bit unit: a line as high as the text's line, without width.
  Area CaretAt(int index) const;
  /// The place for a caret that is nearest to a point.
  int IndexAt(Vec2 point) const;

 private:
  const Line* LineAt(float y) const;
  template <class F> void EachLetter(const Line& line, F&& visit) const;
};

/// The size that a text takes when its lines may be that wide (0: as wide as they want).
Vec2 PreferredSize(const ShapedText& text, const TextFlow& flow, float width = 0);
