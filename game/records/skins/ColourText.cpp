#include "game/records/skins/ColourText.h"

#include <algorithm>

#include "engine/base/FromText.h"
#include "engine/base/Number.h"

std::string ToText(const Colour& colour) {
  std::string text = "#";
  for (float channel : {colour.r, colour.g, colour.b, colour.a}) {
    int byte = std::clamp(RoundToInt(channel * 255), 0, 255);
    text.append(1, "0123456789ABCDEF"[byte / 16]).append(1, "0123456789ABCDEF"[byte % 16]);
  }
  return text;
}

void ReadValue(JsonReader& reader, const Json& json, Colour& out) {
  if (!json.IsText()) return reader.Expected("a colour", json);
  std::string wrong = FromText(*json.text(), out);
  if (!wrong.empty()) reader.Wrong(wrong);
}

Json WriteValue(const JsonChoices&, const Colour& in) { return ToText(in); }
