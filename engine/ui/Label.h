#pragma once
#include "engine/render/text/TextBlock.h"
#include "engine/render/text/TextShape.h"
#include "engine/ui/Graphic.h"

/// Shows a text.
class Label : public Graphic {
 public:
  const std::string& text() const { return m_text; }
  /// With tags: <color=…> <size=…> <b> <i> <link=…> <sprite="sheet" index=n>. An equal text costs nothing.
  void SetText(std::string_view text);
  /// As it stands, for whatever other players wrote.
  void SetPlain(std::string_view text);
  bool isPlain() const { return m_plain; }
  /// The words that show, without tags.
  std::string ShownText() const;

  float fontSize() const { return m_fontSize; }
  const std::string& font() const { return m_font; }
  void SetFont(std::string font);
  void SetFontSize(float size);
  /// The largest size within these limits at which the whole text has room; a maximum of 0 switches it off.
  const Range& autoSize() const { return m_autoSize; }
  void SetAutoSize(Range sizes);
  void SetAlign(TextAlign align, TextPlace place);
  TextAlign align() const { return m_align; }
  /// Off: only a line break begins a new line.
  void SetWrap(bool wrap);

  /// What the text takes when it may be that wide; 0 for no limit.
  Vec2 PreferredSize(float width) const;
  /// The address of the link at a point of the screen; empty for none.
  std::string LinkAt(Vec2 screenPoint) const;
  /// Where everything stands, with the lower left of the rectangle at 0, 0.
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
