#include "engine/ui/Label.h"

#include "engine/base/Text.h"
#include "engine/objects/Object.h"

void Label::SetText(std::string_view text) { SetText(text, false); }
void Label::SetPlain(std::string_view text) { SetText(text, true); }

void Label::SetText(std::string_view text, bool plain) {
  if (text == m_text && plain == m_plain) return;
  m_text = text;
  m_plain = plain;
  MarkChanged();
}

std::string Label::ShownText() const { return FromUtf16(Block().Shaped().marked.text); }

void Label::SetFont(std::string font) {
  if (font == m_font) return;
  m_font = std::move(font);
  MarkChanged();
}

void Label::SetFontSize(float size) {
  if (size == m_fontSize) return;
  m_fontSize = size;
  MarkChanged();
}

void Label::SetAutoSize(Range sizes) {
  if (sizes == m_autoSize) return;
  m_autoSize = sizes;
  MarkChanged();
}

void Label::SetAlign(TextAlign align, TextPlace place) {
  m_align = align;
  m_place = place;
  MarkChanged();
}

void Label::SetWrap(bool wrap) {
  if (wrap == m_wrap) return;
  m_wrap = wrap;
  MarkChanged();
}

const TextBlock& Label::Block() const {
  m_block.Set(m_text, m_plain);
  m_block.SetFont({m_font, m_bold, false});
  return m_block;
}

TextFlow Label::Flow() const {
  return {m_fontSize, m_autoSize.min, m_autoSize.max, m_wrap, m_lines, m_lineSpacing, m_align, m_place};
}

const TextLayout& Label::Lines() const { return Block().Layout(Flow(), object->rect()->size()); }

Vec2 Label::PreferredSize(float width) const { return Block().PreferredSize(Flow(), width); }
float Label::PreferredSize(int axis, float width) { return PreferredSize(axis == 0 ? 0 : width)[axis]; }

std::string Label::LinkAt(Vec2 screenPoint) const {
  Vec2 point = object->rect()->ToLocal({screenPoint, 0}) - object->rect()->Local().corner();
  int link = Lines().LinkAt(point);
  return link < 0 ? std::string() : Block().Shaped().marked.links[size_t(link)];
}

void Label::Build(Shape& shape, const Area& area, float pixelsPerUnit) {
  if (m_text.empty()) return;
  TextLook look{ShownColour(), m_outline, m_outlineColor, m_shadow, m_shadowColor};
  AddText(shape, Block().Shaped(), Block().Layout(Flow(), area.size()), area.corner(), pixelsPerUnit, look);
}
