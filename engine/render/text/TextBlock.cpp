/*
 * Keeps shaped letters, lines and preferred sizes until something they depend on changes. The
 * setters only clear a flag. Layout and PreferredSize first go through Shaped, which shapes anew
 * if needed and drops what was measured from the old letters.
 */
#include "engine/render/text/TextBlock.h"

bool TextBlock::Set(std::string_view text, bool plain) {
  if (text == m_text && plain == m_plain) return false;
  m_text = text;
  m_plain = plain;
  m_isShaped = false;
  return true;
}

bool TextBlock::SetFont(const TextFont& font) {
  if (font == m_font) return false;
  m_font = font;
  m_isShaped = false;
  return true;
}

const ShapedText& TextBlock::Shaped() const {
  if (!m_isShaped) {
    m_plain ? TextAsItStands(m_text, m_shaped.marked) : ReadMarkup(m_text, m_shaped.marked);
    m_shaped.Shape(m_font.name, m_font.bold, m_font.italic);
    m_isShaped = true;
    m_isLaidOut = false;
    m_preferred = {};
  }
  return m_shaped;
}

const TextLayout& TextBlock::Layout(const TextFlow& flow, Vec2 room) const {
  const ShapedText& shaped = Shaped();
  if (!m_isLaidOut || m_flow != flow || m_room != room) {
    m_layout.Set(shaped, flow, room);
    m_isLaidOut = true;
    m_flow = flow;
    m_room = room;
  }
  return m_layout;
}

Vec2 TextBlock::PreferredSize(const TextFlow& flow, float width) const {
  const ShapedText& shaped = Shaped();
  // Slot 0 is for no limit and slot 1 for a width above 0, so asking for 0 and 200 by turns with
  // the same flow recomputes neither.
  std::optional<Preferred>& known = m_preferred[width > 0];
  if (!known || known->flow != flow || known->width != width) known = {flow, width, ::PreferredSize(shaped, flow, width)};
  return known->size;
}
