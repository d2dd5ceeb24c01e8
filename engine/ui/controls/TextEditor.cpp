#include "engine/ui/controls/TextEditor.h"

#include <algorithm>
#include <memory>
#include <unicode/ubrk.h>

namespace {
/// Finds where each letter begins. A letter with an accent and an emoji may consist of several characters.
class LetterBorders {
 public:
  explicit LetterBorders(std::u16string_view text) {
    static const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> borders(Open(), ubrk_close);
    m_borders = borders.get();
    UErrorCode error = U_ZERO_ERROR;
    if (m_borders) ubrk_setText(m_borders, text.data(), int(text.size()), &error);
  }
  int After(int place) const { return m_borders ? ubrk_following(m_borders, place) : place + 1; }
  int Before(int place) const { return m_borders ? ubrk_preceding(m_borders, place) : place - 1; }
  int NotAfter(int place) const { return !m_borders || ubrk_isBoundary(m_borders, place) ? place : Before(place); }

 private:
  static UBreakIterator* Open() {
    UErrorCode error = U_ZERO_ERROR;
    return ubrk_open(UBRK_CHARACTER, "", nullptr, 0, &error);
  }
  UBreakIterator* m_borders;
};
}  // namespace

std::u16string TextEditor::Fitting(std::u16string_view text, size_t room) const {
  std::u16string fitting;
  for (char16_t unit : text)
    if (unit >= 0x20 ? unit != 0x7F : unit == u'\n' && severalLines) fitting += unit;
  if (limit > 0 && fitting.size() > room) fitting.resize(size_t(LetterBorders(fitting).NotAfter(int(room))));
  return fitting;
}

void TextEditor::SetText(std::u16string_view text) {
  m_text = Fitting(text, size_t(limit));
  m_caret = m_anchor = int(m_text.size());
}

void TextEditor::MoveTo(int place, bool select) {
  m_caret = LetterBorders(m_text).NotAfter(std::clamp(place, 0, int(m_text.size())));
  if (!select) m_anchor = m_caret;
}

int TextEditor::Step(int from, int letters) const {
  LetterBorders borders(m_text);
  for (; letters > 0 && from < int(m_text.size()); letters--) from = borders.After(from);
  for (; letters < 0 && from > 0; letters++) from = borders.Before(from);
  return from;
}

void TextEditor::MoveBy(int letters, bool select) {
  bool leavesSelection = !select && m_caret != m_anchor;
  if (leavesSelection)
    MoveTo(letters < 0 ? selectionBegin() : selectionEnd(), false);
  else
    MoveTo(Step(m_caret, letters), select);
}

void TextEditor::SelectAll() {
  m_anchor = 0;
  m_caret = int(m_text.size());
}

bool TextEditor::EraseSelected() {
  int begin = selectionBegin(), end = selectionEnd();
  m_text.erase(size_t(begin), size_t(end - begin));
  m_caret = m_anchor = begin;
  return begin != end;
}

bool TextEditor::Insert(std::u16string_view added) {
  std::u16string before = m_text;
  EraseSelected();
  std::u16string fitting = Fitting(added, size_t(std::max(0, limit - int(m_text.size()))));
  m_text.insert(size_t(m_caret), fitting);
  m_caret = m_anchor = m_caret + int(fitting.size());
  return m_text != before;
}

bool TextEditor::EraseBefore() {
  if (m_caret == m_anchor) m_anchor = Step(m_caret, -1);
  return EraseSelected();
}

bool TextEditor::EraseAfter() {
  if (m_caret == m_anchor) m_anchor = Step(m_caret, 1);
  return EraseSelected();
}
