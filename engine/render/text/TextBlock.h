#pragma once
#include <array>
#include <optional>

#include "engine/render/text/TextLayout.h"

struct TextFont {
  std::string name = "body";
  bool bold = false;
  bool italic = false;
  bool operator==(const TextFont&) const = default;
};

/// The text of a label or a field. It remembers its letters and lines until something changes.
class TextBlock {
 public:
  /// Sets the text. If it is `plain`, tags mean nothing: use this for all that other players have written. False if it is the
  /// same text.
  bool Set(std::string_view text, bool plain);
  bool SetFont(const TextFont& font);

  const ShapedText& Shaped() const;
  const TextLayout& Layout(const TextFlow& flow, Vec2 room) const;
  Vec2 PreferredSize(const TextFlow& flow, float width = 0) const;

 private:
  struct Preferred {
    TextFlow flow;
    float width;
    Vec2 size;
  };

  std::string m_text;
  bool m_plain = false;
  TextFont m_font;
  mutable ShapedText m_shaped;
  mutable TextLayout m_layout;
  mutable bool m_isShaped = false, m_isLaidOut = false;
  mutable TextFlow m_flow;
  mutable Vec2 m_room{0, 0};
  mutable std::array<std::optional<Preferred>, 2>
      m_preferred;  // without and with a limit of the width: layouts ask for both again and again
};
