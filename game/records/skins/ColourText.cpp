#include "game/records/skins/ColourText.h"

#include <algorithm>

#include "engine/base/Number.h"

std::string ToText(const Colour& colour) {
  std::string text = "#";
  for (float channel : {colour.r, colour.g, colour.b, colour.a}) {
    int byte = std::clamp(RoundToInt(channel * 255), 0, 255);
    text.append(1, "0123456789ABCDEF"[byte / 16]).append(1, "0123456789ABCDEF"[byte % 16]);
  }
  return text;
}
