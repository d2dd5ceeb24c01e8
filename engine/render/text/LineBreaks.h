#pragma once
#include <boost/container/small_vector.hpp>

#include "engine/render/text/TextLayout.h"

/// Which letters belong to a line.
struct LineBreak {
  uint32_t first, last;  // indices of letters; `last` is the one after the end
  float width;           // without the blanks at its end
  int begin, end;        // where it begins and ends in the text
  bool isCut = false;    // whether it ends in "…"
};

/// Divides a text of a certain size into lines.
class LineBreaks {
 public:
  /// With a width of 0 only line breaks in the text count.
  LineBreaks(const ShapedText& text, float size, float width);

  boost::container::small_vector<LineBreak, 4> lines;
  bool cutsWords = false;  // whether a word was too long for a line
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
