#pragma once
#include "engine/base/Signal.h"
#include "engine/input/Keys.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/TextEditor.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Shows the caret and the selected part of a field.
class CaretMarks : public Graphic {
 public:
  /// The areas count from the lower left corner of its rectangle.
  void Show(std::vector<Area> marks);

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  std::vector<Area> m_marks;
  COMPONENT(CaretMarks, Graphic)
};

/// A field for a text. A tap begins the writing, and Enter or a tap elsewhere ends it.
class InputField : public Control, public HandlesClick, public HandlesDrag, public HandlesText, public WatchesSize {
 public:
  Signal<std::string> changed;
  /// Raised when the player has finished writing.
  Signal<std::string> ended;

  std::string text() const;
  /// Changes the text and raises `changed`. Show() only changes the text. Both cut it at the limit.
  void Set(std::string_view text);
  void Show(std::string_view text);
  /// The hint shows while the text is empty.
  void SetHint(std::string hint);
  bool IsPassword() const { return m_password; }
  bool HasFocus() const { return m_focused; }

  void OnPointerClick(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnKey(const KeyEvent& event) override;
  void OnText(const std::string& text) override;
  void OnComposing(const std::string& text) override;
  void OnFocus(bool focused) override;
  void OnResize() override { Refresh(); }

 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDisable() override;

 private:
  Label& MakeLabel(const char* name, const Colour& colour);
  /// What the label shows. It is as long as the text, so that places in both are the same.
  std::u16string Shown() const;
  int PlaceAt(const PointerEvent& event) const;
  void Refresh();
  void KeepCaretInView();
  void ShowMarks();
  /// Shows the result of an edit. If the text has changed, this raises `changed`.
  void Edited(bool isChanged);
  bool MoveByKey(const KeyEvent& event);
  void UseClipboard(KeyCode key);
  void MoveByLine(int lines, bool select);

  std::string m_initial;
  std::string m_hint;
  int m_limit = 0;
  bool m_password = false;
  bool m_severalLines = false;
  std::string m_font = "body";
  float m_fontSize = 36;
  Colour m_textColor{0.1f, 0.1f, 0.15f, 1};
  Colour m_hintColor{0.1f, 0.1f, 0.15f, 0.5f};
  Padding m_padding{24, 8, 24, 8};

  TextEditor m_editor;
  std::u16string m_composing;
  Ref<Object> m_room;
  Ref<Label> m_label;
  Ref<Label> m_hintLabel;
  Ref<CaretMarks> m_marks;
  bool m_focused = false;
  bool m_blinkOn = false;
  double m_blinkStart = 0;
  COMPONENT(InputField, Control,
            FIELDS(changed, ended) NAMED(m_initial, "text") NAMED(m_hint, "hint") NAMED(m_limit, "limit")
                NAMED(m_password, "password") NAMED(m_severalLines, "severalLines") NAMED(m_font, "font")
                    NAMED(m_fontSize, "fontSize") NAMED(m_textColor, "textColor") NAMED(m_hintColor, "hintColor")
                        NAMED(m_padding, "padding"))
};
