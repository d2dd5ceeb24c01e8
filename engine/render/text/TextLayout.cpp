/*
 * Gives shaped letters their places in a room, with y growing upwards from the lower left corner.
 * LayoutMaker first settles the size, then divides the text into lines, shortens those that are
 * too long, and only then places them from top to bottom. Each line is split into pieces, which
 * are put into visual order before their letters are copied. Points and carets are looked up
 * afterwards in the stored lines, pieces and letters, without dividing the text again.
 */
#include "engine/render/text/TextLayout.h"

#include <algorithm>
#include <boost/container/small_vector.hpp>
#include <cmath>
#include <hb.h>
#include <limits>
#include <unicode/ubidi.h>

#include "engine/render/text/LineBreaks.h"

namespace {
constexpr char32_t ellipsis = 0x2026;

float LineHeight(const FontFace* face) { return face ? face->ascent() + face->descent() : 1.25f; }

/// The size of a line is that of its largest letters.
float LineSize(const ShapedText& text, const LineBreak& line, float size) {
  float largest = 0;
  for (uint32_t letter = line.first; letter < line.last; letter++)
    largest = std::max(largest, SizeOf(text.runs[text.letters[letter].run], size));
  // A line without letters, such as the one between two line breaks, has no largest letter and
  // takes the size of the whole text.
  return largest > 0 ? largest : size;
}

float HeightOf(const ShapedText& text, const LineBreaks& breaks, const TextFlow& flow, float size) {
  float height = 0;
  for (const LineBreak& line : breaks.lines) height += LineSize(text, line, size);
  return height * LineHeight(text.fonts->main()) * flow.lineSpacing;
}

bool HasRoom(const ShapedText& text, const TextFlow& flow, Vec2 room, float size) {
  LineBreaks breaks(text, size, flow.wrap ? room.x : 0);
  // A size at which a word has to be cut counts as too large, even if all lines would have room.
  // The 0.01 absorbs rounding.
  if (breaks.cutsWords || (room.x > 0 && breaks.widest > room.x + 0.01f)) return false;
  if (flow.maxLines > 0 && int(breaks.lines.size()) > flow.maxLines) return false;
  return room.y <= 0 || HeightOf(text, breaks, flow, size) <= room.y + 0.01f;
}

/// Finds the largest size at which the text has room. It goes in steps of half a unit, so that not too many sizes of letters are
/// needed.
float ChooseSize(const ShapedText& text, const TextFlow& flow, Vec2 room) {
  if (flow.maxSize <= 0) return flow.size;
  if (HasRoom(text, flow, room, flow.maxSize)) return flow.maxSize;
  // Both ends count half units. From 10 to 60 they begin at 20 and 119, as 120 is maxSize itself,
  // which has just failed.
  int low = int(std::ceil(flow.minSize * 2)), high = int(std::ceil(flow.maxSize * 2)) - 1;
  while (low < high) {
    // Rounded up, so that the search ends: for 20 and 21 the middle must be 21, as 20 would leave
    // low unchanged forever.
    int middle = (low + high + 1) / 2;
    if (HasRoom(text, flow, room, float(middle) / 2))
      low = middle;
    else
      high = middle - 1;
  }
  // The lowest step is never tried. If nothing larger has room the text gets it anyway, and may
  // then stick out of the room.
  return std::max(flow.minSize, float(low) / 2);
}

/// The "…" at the end. It comes from the main face if the text's own face doesn't have it.
TextLayout::Piece Dots(const ShapedText& text, ShapedText::Run run) {
  if (!run.face->Has(ellipsis)) run.face = text.fonts->main();
  // The last run may be a picture. With its index left in place, the dots would be painted as a
  // picture and not as a letter.
  run.picture = -1;
  return {run, 0, 0, 0};
}
ShapedText::Letter DotsLetter(const FontFace& face) {
  hb_codepoint_t glyph = 0;
  hb_font_get_nominal_glyph(face.shaper(), ellipsis, &glyph);
  return {glyph, 0, float(hb_font_get_glyph_h_advance(face.shaper(), glyph)) / face.unitsPerEm(), {0, 0}, 0};
}

class LayoutMaker {
 public:
  LayoutMaker(TextLayout& layout, const ShapedText& text, const TextFlow& flow, Vec2 room)
      : m_layout(layout), m_text(text), m_flow(flow), m_room(room) {}

  void Run() {
    float size = m_layout.size = ChooseSize(m_text, m_flow, m_room);
    LineBreaks breaks(m_text, size, m_flow.wrap ? m_room.x : 0);
    if (m_flow.maxLines > 0) KeepLines(breaks);
    m_layout.extent = {breaks.widest, HeightOf(m_text, breaks, m_flow, size)};
    // Without a limit the room is as large as the text, so short lines are aligned within the
    // widest one, and `place` moves nothing.
    if (m_room.x <= 0) m_room.x = m_layout.extent.x;
    if (m_room.y <= 0) m_room.y = m_layout.extent.y;
    float top = m_room.y;
    // For a room 300 high and a text of 100, the first line begins at 300 for Top, 200 for Middle
    // and 100 for Bottom.
    if (m_flow.place != TextPlace::Top) top -= (m_room.y - m_layout.extent.y) * (m_flow.place == TextPlace::Middle ? 0.5f : 1);
    m_layout.letters.reserve(m_text.letters.size() + 1);
    for (const LineBreak& line : breaks.lines) top = AddLine(line, top);
  }

 private:
  void KeepLines(LineBreaks& breaks) {
    size_t most = size_t(m_flow.maxLines);
    bool more = breaks.lines.size() > most;
    if (more) {
      LineBreak& last = breaks.lines[most - 1];  // it also gets letters of the next word, as far as there is room
      // Lines of one paragraph touch: each begins where the last one ended. A gap means that a
      // line break lies between them, and what follows it must not join this line.
      for (size_t i = most; i < breaks.lines.size() && breaks.lines[i].begin == breaks.lines[i - 1].end; i++)
        last.last = breaks.lines[i].last;
      breaks.lines.resize(most);
    }
    breaks.widest = 0;
    for (LineBreak& line : breaks.lines) {
      bool isLast = &line == &breaks.lines.back();
      // If lines were dropped, the last one ends in dots even when all its own letters have room.
      // Other lines are shortened only if they are too wide, as happens without wrapping.
      if ((more && isLast) || (m_room.x > 0 && line.width > m_room.x + 0.01f)) Shorten(line);
      breaks.widest = std::max(breaks.widest, line.width);
    }
  }

  /// Removes letters from the end until there is room for "…".
  void Shorten(LineBreak& line) {
    const FontFace* face = m_text.fonts->main();
    if (!face || line.first == line.last) return;
    float dots = DotsLetter(*face).advance * m_layout.size, width = 0;
    uint32_t keep = line.first;
    line.width = dots;
    for (uint32_t letter = line.first; letter < line.last; letter++) {
      const ShapedText::Letter& shaped = m_text.letters[letter];
      width += shaped.advance * SizeOf(m_text.runs[shaped.run], m_layout.size);
      if (m_room.x > 0 && width + dots > m_room.x) break;
      // Letters with the same index belong together, so the line may end only after the last of
      // them.
      if (letter + 1 < line.last && m_text.letters[letter + 1].index == shaped.index) continue;  // it is still the same character
      if (m_text.marked.text[size_t(shaped.index)] == u' ') continue;                            // no blank before "…"
      keep = letter + 1;
      line.width = width + dots;
    }
    line.last = keep;
    line.isCut = m_layout.isCut = true;
  }

  /// Adds a line, and returns where the next one begins.
  float AddLine(const LineBreak& line, float top) {
    const FontFace* face = m_text.fonts->main();
    float size = LineSize(m_text, line, m_layout.size), letterHeight = size * LineHeight(face),
          height = letterHeight * m_flow.lineSpacing;
    // Additional line spacing is divided equally above and below the letters: with letters 40 high
    // and a spacing of 1.5, the line is 60 high and they begin 10 below its top.
    float baseline = top - (height - letterHeight) / 2 - (face ? face->ascent() : 1) * size;
    float align = m_flow.align == TextAlign::Left ? 0 : m_flow.align == TextAlign::Center ? 0.5f : 1;
    float left = (m_room.x - line.width) * align;
    Vec2 pen(left, baseline);
    uint32_t firstPiece = uint32_t(m_layout.pieces.size());
    for (const TextLayout::Piece& piece : PiecesOf(line)) AddPiece(piece, pen);
    uint32_t count = uint32_t(m_layout.pieces.size()) - firstPiece;
    m_layout.lines.push_back({line.begin, line.end, left, top - height, height, firstPiece, count});
    return top - height;
  }

  /// The parts of a line from left to right. Their letters are still numbered as in the shaped text.
  using Pieces = boost::container::small_vector<TextLayout::Piece, 4>;
  Pieces PiecesOf(const LineBreak& line) const {
    Pieces pieces;
    for (uint32_t letter = line.first; letter < line.last;) {
      uint32_t first = letter, run = m_text.letters[first].run;
      while (letter < line.last && m_text.letters[letter].run == run) letter++;
      pieces.push_back({m_text.runs[run], SizeOf(m_text.runs[run], m_layout.size), first, letter - first});
    }
    if (line.isCut) {
      // Shortening may have removed all letters. `line.first` is still a valid index then, as
      // Shorten leaves empty lines alone, and its run lends the dots its format and direction.
      const ShapedText::Run& last = pieces.empty() ? m_text.runs[m_text.letters[line.first].run] : pieces.back();
      // A count of 0 is the mark by which AddPiece knows the dots. They keep the level of the last
      // run, so after Arabic they stand on its left.
      pieces.push_back({Dots(m_text, last), m_layout.size, 0, 0});
    }
    if (!m_text.hasReversed) return pieces;
    std::vector<UBiDiLevel> levels;
    for (const TextLayout::Piece& piece : pieces) levels.push_back(piece.level);
    std::vector<int32_t> order(pieces.size());
    // Fills `order` with the piece for each place from the left. Levels 0, 1, 2, as for Latin,
    // Hebrew and a number after it, give 0, 2, 1: the number stands before the Hebrew.
    ubidi_reorderVisual(levels.data(), int32_t(levels.size()), order.data());
    Pieces ordered;
    for (int32_t place : order) ordered.push_back(pieces[size_t(place)]);
    return ordered;
  }

  // Changes the piece's numbering from the shaped text's letters to the layout's own. The count is
  // taken again at the end, as the dots come in with 0 and leave with 1.
  void AddPiece(TextLayout::Piece piece, Vec2& pen) {
    uint32_t from = piece.firstLetter, count = piece.letterCount;
    piece.firstLetter = uint32_t(m_layout.letters.size());
    if (count == 0) AddLetter(DotsLetter(*piece.face), piece.size, pen);
    // Shaped letters are in reading order but the pen moves right, so a reversed piece is copied
    // from its last letter to its first.
    for (uint32_t i = 0; i < count; i++)
      AddLetter(m_text.letters[from + (piece.IsReversed() ? count - 1 - i : i)], piece.size, pen);
    piece.letterCount = uint32_t(m_layout.letters.size()) - piece.firstLetter;
    m_layout.pieces.push_back(piece);
  }

  void AddLetter(const ShapedText::Letter& letter, float size, Vec2& pen) {
    float advance = letter.advance * size;
    // The offset moves only this letter. The pen goes on by the advance alone, so the letters
    // after it aren't shifted.
    m_layout.letters.push_back({letter.glyph, letter.index, pen + letter.offset * size, advance});
    pen.x += advance;
  }

  TextLayout& m_layout;
  const ShapedText& m_text;
  const TextFlow& m_flow;
  Vec2 m_room;
};
}  // namespace

void TextLayout::Set(const ShapedText& text, const TextFlow& flow, Vec2 room) {
  lines.clear();
  pieces.clear();
  letters.clear();
  isCut = false;
  LayoutMaker(*this, text, flow, room).Run();
}

Vec2 PreferredSize(const ShapedText& text, const TextFlow& flow, float width) {
  // Measures at the largest size allowed, as a smaller one is chosen only when room is lacking.
  LineBreaks breaks(text, flow.maxSize > 0 ? flow.maxSize : flow.size, flow.wrap ? width : 0);
  if (flow.maxLines > 0 && int(breaks.lines.size()) > flow.maxLines) breaks.lines.resize(size_t(flow.maxLines));
  return {breaks.widest, HeightOf(text, breaks, flow, flow.maxSize > 0 ? flow.maxSize : flow.size)};
}

const TextLayout::Line* TextLayout::LineAt(float y) const {
  // Lines are stored from top to bottom, so the first one whose bottom isn't above y is the right
  // one. Points above the text get the first line, points below it the last.
  for (const Line& line : lines)
    if (y >= line.bottom) return &line;
  return lines.empty() ? nullptr : &lines.back();
}

template <class F> void TextLayout::EachLetter(const Line& line, F&& visit) const {
  for (uint32_t i = line.firstPiece; i < line.firstPiece + line.pieceCount; i++)
    for (uint32_t letter = pieces[i].firstLetter; letter < pieces[i].firstLetter + pieces[i].letterCount; letter++)
      visit(pieces[i], letters[letter]);
}

int TextLayout::LinkAt(Vec2 point) const {
  int link = -1;
  const Line* line = LineAt(point.y);
  // LineAt also answers for points outside the text, which must not hit a link.
  if (!line || point.y < line->bottom || point.y > line->bottom + line->height) return link;
  EachLetter(*line, [&](const Piece& piece, const Letter& letter) {
    if (point.x >= letter.place.x && point.x < letter.place.x + letter.advance) link = piece.format->link;
  });
  return link;
}

Area TextLayout::CaretAt(int index) const {
  const Line* line = nullptr;
  // The last line that begins at or before the index wins. Where a line was wrapped, its end is
  // also the beginning of the next, and the caret goes there.
  for (const Line& candidate : lines)
    if (candidate.begin <= index) line = &candidate;
  if (!line) return {};
  Area caret{line->left, line->bottom, 0, line->height};
  int nearest = -1;  // the nearest character so far
  EachLetter(*line, [&](const Piece& piece, const Letter& letter) {
    // The caret stands before the letter at `index` or after an earlier one. Before means left and
    // after means right, and the other way round in reversed pieces.
    bool onRight = (letter.index < index) != piece.IsReversed();
    // Looks for the letter with the largest index that isn't beyond the caret's. In "abc", index 2
    // passes the right of a and of b, and ends on the left of c. Among letters of one character,
    // visited from the left, the last one counts for a right edge and the first for a left edge.
    if (letter.index > index || letter.index < nearest || (letter.index == nearest && !onRight)) return;
    nearest = letter.index;
    caret.x = letter.place.x + (onRight ? letter.advance : 0);
  });
  return caret;
}

int TextLayout::IndexAt(Vec2 point) const {
  const Line* line = LineAt(point.y);
  if (!line) return 0;
  int best = line->begin;
  float distance = std::numeric_limits<float>::max();
  auto consider = [&](int index) {
    // Measures to where the caret would really be drawn, so both directions work alike. CaretAt
    // walks through the line each time, so the cost grows with the square of its letters.
    float away = std::abs(CaretAt(index).x - point.x);
    if (away >= distance) return;
    distance = away;
    best = index;
  };
  EachLetter(*line, [&](const Piece&, const Letter& letter) { consider(letter.index); });
  bool goesOn = line != &lines.back() && (line + 1)->begin == line->end;  // the caret is shown in the next line then
  if (!goesOn) consider(line->end);
  return best;
}
