#pragma once
#include <string>
#include <string_view>

/// The text of a field while people write in it. Positions count 16-bit units, never inside what readers see as one letter.
class TextEditor {
 public:
  int limit = 0;  // in 16-bit units; 0 for none
  bool severalLines = false;

  const std::u16string& text() const { return m_text; }
  /// Keeps to the limit; the caret goes to the end.
  void SetText(std::u16string_view text);
  int caret() const { return m_caret; }
  /// The selected part; empty when begin and end are the same.
  int selectionBegin() const { return m_caret < m_anchor ? m_caret : m_anchor; }
  int selectionEnd() const { return m_caret < m_anchor ? m_anchor : m_caret; }
  std::u16string Selected() const { return m_text.substr(size_t(selectionBegin()), size_t(selectionEnd() - selectionBegin())); }

  void MoveTo(int place, bool select);
  /// Moves the caret by so many letters.
  void MoveBy(int letters, bool select);
  void SelectAll();
  /// Replaces what is selected, as far as there is room. This and the next two return whether the text has changed.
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
