/*
 * Lets the player write, select and copy text in a field. Pointer, key and text events change
 * m_editor, which holds the text, caret and selection; Edited then restarts the blinking, calls
 * Refresh and raises `changed` if the text differs. Refresh puts the text into the label, scrolls
 * it to the caret and has CaretMarks draw the caret or the selection. Letters still being composed
 * stay in m_composing and join only what is shown. OnCreate must have built the labels before any
 * of this shows.
 */
#include "engine/ui/controls/InputField.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/render/canvas/ImageShape.h"
#include "engine/ui/Shapes.h"

namespace {
constexpr double blinkSeconds = 0.5;
constexpr float caretWidth = 3;
constexpr std::u16string_view bullet = u"\u2022";
}  // namespace

void CaretMarks::Show(std::vector<Area> marks) {
  if (marks == m_marks) return;
  m_marks = std::move(marks);
  MarkChanged();
}

void CaretMarks::Build(Shape& shape, const Area& area, float) {
  for (Area mark : m_marks) {
    mark.x += area.x;
    mark.y += area.y;
    AddImage(shape, nullptr, mark, {}, ShownColour());
  }
}

void InputField::OnCreate() {
  Control::OnCreate();
  // The limits must be set before Show puts in the first text, which they cut.
  m_editor.limit = m_limit;
  m_editor.severalLines = m_severalLines;
  m_room = world().Create("Room", object);
  m_room->rect()->SetInsets(float(m_padding.left), float(m_padding.top), float(m_padding.right), float(m_padding.bottom));
  m_room->hit = false;
  m_room->Add<Mask>();
  m_hintLabel = &MakeLabel("Hint", m_hintColor);
  m_hintLabel->SetText(m_hint);
  m_label = &MakeLabel("Text", m_textColor);
  // As a child of the label, the marks move along when KeepCaretInView shifts it.
  Object& marks = *world().Create("Marks", m_label->object);
  marks.rect()->SetInsets(0, 0, 0, 0);
  marks.hit = false;
  m_marks = &marks.Add<CaretMarks>();
  // Comes last, as Refresh needs both labels and the marks. Show instead of Set, so that `changed`
  // isn't raised.
  Show(m_initial);
}

Label& InputField::MakeLabel(const char* name, const Colour& colour) {
  Object& owner = *world().Create(name, m_room.Get());
  owner.hit = false;
  owner.rect()->SetInsets(0, 0, 0, 0);
  Label& label = owner.Add<Label>();
  label.SetColor(colour);
  label.SetFont(m_font);
  label.SetFontSize(m_fontSize);
  label.SetWrap(m_severalLines);
  label.SetAlign(TextAlign::Left, m_severalLines ? TextPlace::Top : TextPlace::Middle);
  return label;
}

std::string InputField::text() const { return FromUtf16(m_editor.text()); }

void InputField::Set(std::string_view text) {
  // The editor may cut the new text, so only a comparison of the results tells whether it has
  // changed.
  std::u16string before = m_editor.text();
  m_editor.SetText(ToUtf16(text));
  Edited(m_editor.text() != before);
}

void InputField::Show(std::string_view text) {
  m_editor.SetText(ToUtf16(text));
  Refresh();
}

void InputField::SetHint(std::string hint) {
  m_hint = std::move(hint);
  if (m_hintLabel) m_hintLabel->SetText(m_hint);
}

void InputField::Edited(bool isChanged) {
  m_blinkStart = Time().real;
  Refresh();
  if (isChanged) changed(text());
}

std::u16string InputField::Shown() const {
  std::u16string shown = m_editor.text();
  if (m_password) {
    shown.clear();
    // One bullet for each UTF-16 unit keeps the editor's places valid in the label.
    for (size_t i = 0; i < m_editor.text().size(); i++) shown += bullet;
  }
  // With "abcd", the caret at 2 and "xy" being composed, this gives "abxycd"; the caret's place in
  // the label is then 2 + 2.
  return shown.insert(size_t(m_editor.selectionBegin()), m_composing);
}

void InputField::Refresh() {
  if (!m_label) return;
  m_label->SetPlain(FromUtf16(Shown()));
  m_hintLabel->object->SetActive(m_editor.text().empty() && m_composing.empty());
  KeepCaretInView();
  ShowMarks();
}

/// Moves a text that is too long for the field, so that the caret can be seen.
void InputField::KeepCaretInView() {
  // The label's offset is the scroll position. Its size is never below the room's, so room - size
  // is at most 0 and the clamp below has a valid range.
  Rect& rect = *m_label->object->rect();
  Vec2 room = m_room->rect()->size(), shift = rect.offsetMin();
  Vec2 wanted = m_label->PreferredSize(m_severalLines ? room.x : 0) + Vec2(caretWidth, 0);
  Vec2 size = m_severalLines ? Vec2(room.x, std::max(room.y, wanted.y)) : Vec2(std::max(room.x, wanted.x), room.y);
  rect.SetOffsets(shift, shift + size - room);
  Area caret = m_label->Lines().CaretAt(m_editor.caret() + int(m_composing.size()));
  if (!m_focused) caret = {0, size.y, 0, 0};  // the beginning of the text
  // low is how far the caret sticks out at the left or bottom, high at the right or top.
  Vec2 low = glm::min(shift + caret.corner(), Vec2(0)), high = glm::max(shift + Vec2(caret.right(), caret.top()) - room, Vec2(0));
  // Adds the caret's width: in a room of 200 with shift 0 and the caret at 250, high.x is 53, so
  // shift becomes -53 and the caret ends at 200.
  if (!m_severalLines) high.x = std::max(0.f, shift.x + caret.right() + caretWidth - room.x);
  shift = glm::clamp(shift - low - high, room - size, Vec2(0));
  rect.SetOffsets(shift, shift + size - room);
}

void InputField::ShowMarks() {
  std::vector<Area> marks;
  const TextLayout& lines = m_label->Lines();
  int begin = m_editor.selectionBegin(), end = m_editor.selectionEnd();
  if (m_focused && begin != end) {
    for (const TextLayout::Line& line : lines.lines) {
      int from = std::max(begin, line.begin), to = std::min(end, line.end);
      if (from >= to) continue;
      Area a = lines.CaretAt(from), b = lines.CaretAt(to);
      marks.push_back({std::min(a.x, b.x), line.bottom, std::abs(b.x - a.x), line.height});
    }
  } else if (m_focused && m_blinkOn) {
    Area caret = lines.CaretAt(m_editor.caret() + int(m_composing.size()));
    marks.push_back({caret.x, caret.y, caretWidth, caret.height});
  }
  m_marks->SetColor(begin != end ? Colour{0.2f, 0.5f, 1, 0.35f} : m_textColor);
  m_marks->Show(std::move(marks));
}

void InputField::OnUpdate(float) {
  if (!m_focused) return;
  // Switched off while somebody writes: gives up the focus as if disabled.
  if (!interactable()) return OnDisable();
  // On for the first half of each second: 0.7 seconds after the start it is off, after 1.2 it is
  // on again.
  bool on = std::fmod(Time().real - m_blinkStart, 2 * blinkSeconds) < blinkSeconds;
  if (on == m_blinkOn) return;
  m_blinkOn = on;
  ShowMarks();
}

int InputField::PlaceAt(const PointerEvent& event) const {
  Rect& rect = *m_label->object->rect();
  // The label's rectangle already contains the scrolling, so only its corner is taken off.
  return m_label->Lines().IndexAt(rect.ToLocal({event.position, 0}) - rect.Local().corner());
}

void InputField::OnPointerClick(const PointerEvent& event) {
  if (!Reacts() || !m_label) return;
  if (m_focused) {
    m_editor.MoveTo(PlaceAt(event), false);
    return Edited(false);
  }
  TheInput().SetFocus(this, object);
}

// A drag selects letters while somebody is writing here. Otherwise it moves the list in which the field lies.
void InputField::OnBeginDrag(const PointerEvent& event) {
  if (!m_focused) {
    if (object->parent()) Forward(event, *object->parent());
    return;
  }
  PointerEvent start = event;
  // The selection starts where the pointer was pressed, not where it is when the drag begins.
  start.position = event.pressPosition;
  m_editor.MoveTo(PlaceAt(start), false);
}

void InputField::OnDrag(const PointerEvent& event) {
  if (!m_focused) {
    if (object->parent()) Forward(event, *object->parent());
    return;
  }
  m_editor.MoveTo(PlaceAt(event), true);
  Edited(false);
}

void InputField::OnEndDrag(const PointerEvent& event) {
  if (!m_focused && object->parent()) Forward(event, *object->parent());
}

void InputField::OnFocus(bool focused) {
  if (focused == m_focused) return;
  // Set before Edited, as Refresh scrolls and draws the marks by it.
  m_focused = focused;
  m_composing.clear();
  m_blinkOn = true;
  if (focused) m_editor.SelectAll();
  Edited(false);
  if (!focused) ended(text());
}

void InputField::OnDisable() {
  Control::OnDisable();
  // Clearing the flag first lets an OnFocus(false) that follows from SetFocus return at once, so
  // `ended` isn't raised and Refresh must be called here.
  if (!std::exchange(m_focused, false)) return;
  TheInput().SetFocus({});
  Refresh();
}

void InputField::OnText(const std::string& text) {
  // The finished text replaces the composed letters, which would otherwise show beside it.
  m_composing.clear();
  Edited(m_editor.Insert(ToUtf16(text)));
}

void InputField::OnComposing(const std::string& text) {
  m_composing = ToUtf16(text);
  Edited(false);
}

void InputField::OnKey(const KeyEvent& event) {
  if (!m_composing.empty()) return;  // the device's input method handles these keys
  bool isEnter = event.key == KeyCode::Enter || event.key == KeyCode::KeypadEnter;
  if (event.key == KeyCode::Escape || (isEnter && !m_severalLines)) return TheInput().SetFocus({});
  if (isEnter) return Edited(m_editor.Insert(u"\n"));
  if (event.key == KeyCode::Backspace) return Edited(m_editor.EraseBefore());
  if (event.key == KeyCode::Delete) return Edited(m_editor.EraseAfter());
  if (MoveByKey(event)) return Edited(false);
  if (event.control) UseClipboard(event.key);
}

bool InputField::MoveByKey(const KeyEvent& event) {
  switch (event.key) {
    case KeyCode::Left: return m_editor.MoveBy(-1, event.shift), true;
    case KeyCode::Right: return m_editor.MoveBy(1, event.shift), true;
    case KeyCode::Up: return MoveByLine(-1, event.shift), true;
    case KeyCode::Down: return MoveByLine(1, event.shift), true;
    case KeyCode::Home: return m_editor.MoveTo(0, event.shift), true;
    case KeyCode::End: return m_editor.MoveTo(int(m_editor.text().size()), event.shift), true;
    default: return false;
  }
}

void InputField::MoveByLine(int lines, bool select) {
  const TextLayout& layout = m_label->Lines();
  Area caret = layout.CaretAt(m_editor.caret());
  // y grows upwards, so lines = -1 adds a height. Above the first line the caret goes to the start
  // of the text, below the last to its end.
  float y = caret.center().y - float(lines) * caret.height;
  int place = y > layout.lines.front().bottom + layout.lines.front().height ? 0 : layout.IndexAt({caret.x, y});
  if (y < layout.lines.back().bottom) place = int(m_editor.text().size());
  m_editor.MoveTo(place, select);
}

void InputField::UseClipboard(KeyCode key) {
  if (key == KeyCode('a')) m_editor.SelectAll();
  bool copies = (key == KeyCode('c') || key == KeyCode('x')) && !m_password && !m_editor.Selected().empty();
  if (copies) SetClipboardText(FromUtf16(m_editor.Selected()));
  // Inserting nothing removes the selection.
  if (copies && key == KeyCode('x')) return Edited(m_editor.Insert({}));
  // Pastes only for v; with other keys this just refreshes, also after a copy that a password
  // field refuses.
  Edited(key == KeyCode('v') && m_editor.Insert(ToUtf16(ClipboardText())));
}
