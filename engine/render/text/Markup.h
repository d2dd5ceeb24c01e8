#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

/// How a part of a text differs from the rest.
struct TextFormat {
  std::optional<Colour> colour;
  float size = 0;  // 0: that of the text
  bool bold = false;
  bool italic = false;
  int link = -1;  // in MarkedText::links
  bool operator==(const TextFormat&) const = default;
};

/// A text without its tags, in 16-bit units.
struct MarkedText {
  struct Part {
    int begin;  // it goes on to the next part's begin
    TextFormat format;
  };
  std::u16string text;
  std::vector<Part> parts;              // at least one
  std::vector<Asset<Sprite>> pictures;  // one for each `pictureMark` in the text, in their order
  std::vector<std::string> links;

  static constexpr char16_t pictureMark = 0xFFFC;
};

/// Tags: <color=red> <color=#ff8800> <size=30> <b> <i> <link=id>, each ended by </…>, and <sprite="ui_icons" index=0>,
/// which is the sprite "ui_icons/0". Whatever else is in angle brackets shows as text.
void ReadMarkup(std::string_view text, MarkedText& result);
MarkedText ReadMarkup(std::string_view text);
/// Without looking for tags: for names and messages of other players.
void TextAsItStands(std::string_view text, MarkedText& result);
MarkedText TextAsItStands(std::string_view text);
/// Makes it a part of a text with tags that holds none itself: for names in the middle of our own words.
std::string AsMarkup(std::string_view plain);
