#include "engine/render/text/LineBreaks.h"

#include <algorithm>

LineBreaks::LineBreaks(const ShapedText& text, float size, float width) : m_text(text), m_size(size), m_width(width) {
  const std::u16string& characters = text.marked.text;
  uint32_t letter = 0, letterCount = uint32_t(text.letters.size());
  for (int begin = 0; begin <= int(characters.size());) {
    int end = int(std::min(characters.find(u'\n', size_t(begin)), characters.size()));
    uint32_t first = letter;
    while (letter < letterCount && text.letters[letter].index < end) letter++;
    BreakParagraph(first, letter, begin, end);
    begin = end + 1;
  }
}

float LineBreaks::Advance(uint32_t letter) const {
  const ShapedText::Letter& shaped = m_text.letters[letter];
  return shaped.advance * SizeOf(m_text.runs[shaped.run], m_size);
}

bool LineBreaks::IsBlank(uint32_t letter) const {
  char16_t character = m_text.marked.text[size_t(m_text.letters[letter].index)];
  return character == u' ' || character == u'\x3000';
}

void LineBreaks::BreakParagraph(uint32_t first, uint32_t last, int begin, int end) {
  float whole = 0;
  for (uint32_t letter = first; letter < last; letter++) whole += Advance(letter);
  if (m_width <= 0 || whole <= m_width) return AddLine(first, last, begin, end);

  uint32_t breakAt = first;
  float width = 0, widthAtBreak = 0;
  for (uint32_t letter = first; letter < last; letter++) {
    float advance = Advance(letter);
    bool startsCharacter = letter == first || m_text.letters[letter - 1].index != m_text.letters[letter].index;
    if (startsCharacter && letter > first && m_text.MayBreakBefore(m_text.letters[letter].index)) {
      breakAt = letter;
      widthAtBreak = width;
    }
    while (startsCharacter && letter > first && width + advance > m_width + 0.01f && !IsBlank(letter)) {
      if (breakAt == first) {
        cutsWords = true;
        breakAt = letter;
        widthAtBreak = width;
      }
      int next = m_text.letters[breakAt].index;
      AddLine(first, breakAt, begin, next);
      first = breakAt;
      begin = next;
      width -= widthAtBreak;
    }
    width += advance;
  }
  AddLine(first, last, begin, end);
}

/// Blanks at the end of a line don't count for its width, but the caret can stand after them.
void LineBreaks::AddLine(uint32_t first, uint32_t last, int begin, int end) {
  uint32_t lastSeen = last;
  while (lastSeen > first && IsBlank(lastSeen - 1)) lastSeen--;
  float width = 0;
  for (uint32_t letter = first; letter < lastSeen; letter++) width += Advance(letter);
  lines.push_back({first, m_text.hasReversed ? lastSeen : last, width, begin, end});
  widest = std::max(widest, width);
}
