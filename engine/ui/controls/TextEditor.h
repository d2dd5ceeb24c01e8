#pragma once
#include <string>
#include <string_view>

/// A text that is being written, with its caret and its selected part. Positions count 16-bit units. None lies within a letter,
/// even if that consists of several units.
class TextEditor {
 public:
  int limit = 0;  // the greatest length in 16-bit units; 0 for any
  bool severalLines = false;

  const std::u16string& text() const { return m_text; }
  /// Cuts the text at the limit, and moves the caret to the end.
  void SetText(std::u16string_view text);
  int caret() const { return m_caret; }
  /// Where the selected part begins and ends. If both are the same, nothing is selected.
  int selectionBegin() const { return m_caret < m_anchor ? m_caret : m_anchor; }
  int selectionEnd() const { return m_caret < m_anchor ? m_anchor : m_caret; }
  std::u16string Selected() const { return m_text.substr(size_t(selectionBegin()), size_t(selectionEnd() - selectionBegin())); }

  void MoveTo(int place, bool select);
  /// Moves the caret by so many letters. With `select` it selects them.
  void MoveBy(int letters, bool select);
  void SelectAll();
  /// Replaces the selected part, as far as the limit allows it. This and the next two return whether the text has changed.
  bool Insert(std::u16string_view added);
  bool EraseBefore();
  bool EraseAfter();

 private:
  std::u16string Fitting(std::u16string_view text, size_t room) const;
  bool EraseSelected();
  int Step(int from, int letters) const;

  std::u16string m_text;
  int m_caret = 0;
  int m_anchor = 0;  // the other end of the selection
};
