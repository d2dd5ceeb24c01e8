#include "game/base/DataUtils.h"

#include <cstdlib>

#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

std::string FormatRushTime(TimeSpan span) {
  struct Unit {
    int count;
    char letter;
  } units[] = {{span.days(), 'd'}, {span.hours(), 'h'}, {span.minutes(), 'm'}, {span.seconds(), 's'}};
  for (int i = 0; i < 3; i++) {
    if (units[i].count == 0) continue;
    std::string text = std::to_string(units[i].count) + units[i].letter;
    const Unit& next = units[i + 1];
    return next.count == 0 ? text : text + " " + std::to_string(std::abs(next.count)) + next.letter;
  }
  return std::to_string(units[3].count) + "s";
}

std::string FormatAmounts(int least, int most) {
  std::string first = FormatNumber(least, "#,0", ' ');
  return least == most ? first : first + " - " + FormatNumber(most, "#,0", ' ');
}

std::string SafeFormatDescription(std::string_view format, std::span<const FormatValue> args) {
  std::string failure, text = FormatValues(format, args, &failure);
  if (!failure.empty()) LogError("{}", failure);
  return text;
}

std::string CalculateMD5Hash(std::string_view text) {
  std::string ascii;
  for (char16_t unit : ToUtf16(text)) ascii += unit < 128 ? char(unit) : '?';
  return ToUpper(ToHex(Md5(ascii)));
}

bool IsAValidNickname(std::string_view name) {
  size_t length = Utf16Length(name);
  return length >= 2 && length <= 12 && name.find("  ") == name.npos && name.front() != ' ' && name.back() != ' ';
}

std::optional<HostAndPort> ParseHostAndPort(std::string_view text) {
  size_t colon = text.find(':');
  if (colon == text.npos) return std::nullopt;
  std::optional<uint16_t> port = ParseNumber<uint16_t>(text.substr(colon + 1));
  if (!port) return std::nullopt;
  return HostAndPort{std::string(text.substr(0, colon)), *port};
}
