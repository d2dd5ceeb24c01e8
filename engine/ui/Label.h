#pragma once
#include "engine/render/text/TextBlock.h"
#include "engine/render/text/TextShape.h"
#include "engine/ui/Graphic.h"

/// Shows a text.
class Label : public Graphic {
 public:
  const std::string& text() const { return m_text; }
  /// The text may have tags: <color=…> <size=…> <b> <i> <link=…> <sprite="sheet" index=n>. Setting the same text again costs
  /// nothing.
  void SetText(std::string_view text);
  /// Shows a text in which tags mean nothing. Use this for all that other players have written.
  void SetPlain(std::string_view text);
  bool isPlain() const { return m_plain; }
  /// The text as the player sees it, without tags.
  std::string ShownText() const;

  float fontSize() const { return m_fontSize; }
  const std::string& font() const { return m_font; }
  void SetFont(std::string font);
  void SetFontSize(float size);
  /// Between these sizes it takes the largest at which the text has room. With a maximum of 0 the size never changes.
  const Range& autoSize() const { return m_autoSize; }
  void SetAutoSize(Range sizes);
  void SetAlign(TextAlign align, TextPlace place);
  /// Whether a new line begins where the text is wider than the label. Otherwise only line breaks in the text count.
  void SetWrap(bool wrap);

  /// The size that the text needs if it may be so wide. 0 means any width.
  Vec2 PreferredSize(float width) const;
  /// The address of the link at this point of the screen. Empty if there is no link.
  std::string LinkAt(Vec2 screenPoint) const;
  /// Where all letters stand, counted from the rectangle's lower left corner.
  const TextLayout& Lines() const;

  float PreferredSize(int axis, float width) override;

 protected:
  void Build(Shape& shape, const Area& area, float pixelsPerUnit) override;

 private:
  void SetText(std::string_view text, bool plain);
  const TextBlock& Block() const;
  TextFlow Flow() const;

  std::string m_text;
  bool m_plain = false;
  std::string m_font = "body";
  bool m_bold = false;
  float m_fontSize = 32;
  Range m_autoSize;
  TextAlign m_align = TextAlign::Left;
  TextPlace m_place = TextPlace::Middle;
  bool m_wrap = true;
  int m_lines = 0;
  float m_lineSpacing = 1;
  float m_outline = 0;
  Colour m_outlineColor{0, 0, 0, 1};
  Vec2 m_shadow{0, 0};
  Colour m_shadowColor{0, 0, 0, 0.5f};
  mutable TextBlock m_block;
  COMPONENT(Label, Graphic,
            NAMED(m_text, "text") NAMED(m_plain, "plain") NAMED(m_font, "font") NAMED(m_bold, "bold")
                NAMED(m_fontSize, "fontSize") NAMED(m_autoSize, "autoSize") NAMED(m_align, "align") NAMED(m_place, "place")
                    NAMED(m_wrap, "wrap") NAMED(m_lines, "lines") NAMED(m_lineSpacing, "lineSpacing") NAMED(m_outline, "outline")
                        NAMED(m_outlineColor, "outlineColor") NAMED(m_shadow, "shadow") NAMED(m_shadowColor, "shadowColor"))
};
