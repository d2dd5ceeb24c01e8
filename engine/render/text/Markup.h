#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

/// How a part of a text differs from the rest.
struct TextFormat {
  std::optional<Colour> colour;
  float size = 0;  // 0 if it is the same
  bool bold = false;
  bool italic = false;
  int link = -1;  // its index in MarkedText::links; −1 for none
  bool operator==(const TextFormat&) const = default;
};

/// A text without its tags, in 16-bit units.
struct MarkedText {
  struct Part {
    int begin;  // it ends where the next part begins
    TextFormat format;
  };
  std::u16string text;
  std::vector<Part> parts;              // at least one
  std::vector<Asset<Sprite>> pictures;  // those that stand in the text: there is a `pictureMark` in place of each
  std::vector<std::string> links;

  static constexpr char16_t pictureMark = 0xFFFC;
};

/// Tags: <color=red> <color=#ff8800> <size=30> <b> <i> <link=id>, each ended by </…>, and <sprite="ui_icons" index=0>,
/// which is the sprite "ui_icons/0". Whatever else is in angle brackets shows as text.
void ReadMarkup(std::string_view text, MarkedText& result);
/// Takes a text in which tags mean nothing, such as a name or message of another player.
void TextAsItStands(std::string_view text, MarkedText& result);
/// Changes a text so that it can stand within one that has tags, without having any itself. Use it for players' names.
std::string AsMarkup(std::string_view plain);
