#pragma once
#include <boost/container/small_vector.hpp>

#include "engine/render/text/TextLayout.h"

/// The letters of one line.
struct LineBreak {
  uint32_t first, last;  // up to and without
  float width;           // without blanks at its end
  int begin, end;        // in the text
  bool isCut = false;    // and ends in "…"
};

/// Lines of a text at one size.
class LineBreaks {
 public:
  /// A width of 0 has no limit.
  LineBreaks(const ShapedText& text, float size, float width);

  boost::container::small_vector<LineBreak, 4> lines;
  bool cutsWords = false;  // a word was longer than a line
  float widest = 0;

 private:
  void BreakParagraph(uint32_t first, uint32_t last, int begin, int end);
  void AddLine(uint32_t first, uint32_t last, int begin, int end);
  float Advance(uint32_t letter) const;
  bool IsBlank(uint32_t letter) const;

  const ShapedText& m_text;
  float m_size;
  float m_width;
};

inline float SizeOf(const ShapedText::Run& run, float size) { return run.format->size > 0 ? run.format->size : size; }
