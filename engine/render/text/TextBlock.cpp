#include "engine/render/text/TextBlock.h"

bool TextBlock::Set(std::string_view text, bool plain) {
  if (text == m_text && plain == m_plain) return false;
  m_text = text;
  m_plain = plain;
  m_shaped.reset();
  return true;
}

bool TextBlock::SetFont(const TextFont& font) {
  if (font == m_font) return false;
  m_font = font;
  m_shaped.reset();
  return true;
}

const ShapedText& TextBlock::Shaped() const {
  if (!m_shaped) {
    m_layout.reset();
    m_shaped.emplace(m_plain ? TextAsItStands(m_text) : ReadMarkup(m_text), m_font.name, m_font.bold, m_font.italic);
  }
  return *m_shaped;
}

const TextLayout& TextBlock::Layout(const TextFlow& flow, Vec2 room) const {
  const ShapedText& shaped = Shaped();
  if (!m_layout || m_flow != flow || m_room != room) {
    m_layout.emplace(shaped, flow, room);
    m_flow = flow;
    m_room = room;
  }
  return *m_layout;
}
