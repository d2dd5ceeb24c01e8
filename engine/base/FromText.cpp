/*
 * Reads switches, numbers, vectors, ranges, rotations and colours from short texts. Each function
 * stores its result in `out` and gives an empty text, or else gives a message that says what was
 * expected. Vectors and ranges are split, and their pieces go to the FromText of their parts, so
 * the rules for a single number hold inside them too.
 */
#include "engine/base/FromText.h"

#include <charconv>

namespace {
std::string NotA(const char* kind, std::string_view text) {
  return "expected " + std::string(kind) + ", not " + std::string(text);
}

template <class V> std::string ReadVector(std::string_view text, V& out, const char* kind) {
  std::string_view rest = text;
  for (int i = 0; i < int(V::length()); i++) {
    size_t comma = rest.find(',');
    bool last = i + 1 == int(V::length());
    // A comma must follow each part but the last, so "1,2,3" is no Vec2: its second part still has
    // a comma. Parts are stored as they are read, so `out` may already hold the first ones when a
    // later one is wrong.
    if ((comma == rest.npos) != last || !FromText(rest.substr(0, comma), out[i]).empty()) return NotA(kind, text);
    rest.remove_prefix(last ? rest.size() : comma + 1);
  }
  return {};
}

struct NamedColour {
  std::string_view name, value;
};
constexpr NamedColour namedColours[] = {{"white", "#fff"},    {"black", "#000"},   {"red", "#f00"},       {"green", "#008000"},
                                        {"blue", "#00f"},     {"yellow", "#ff0"},  {"orange", "#ffa500"}, {"purple", "#800080"},
                                        {"cyan", "#0ff"},     {"magenta", "#f0f"}, {"grey", "#808080"},   {"gray", "#808080"},
                                        {"brown", "#a52a2a"}, {"lime", "#0f0"},    {"teal", "#008080"},   {"none", "#0000"}};
}  // namespace

std::string FromText(std::string_view text, bool& out) {
  if (text != "yes" && text != "no") return NotA("yes or no", text);
  out = text == "yes";
  return {};
}

namespace {
template <class T> std::string ReadNumber(std::string_view text, T& out) {
  std::optional<T> number = ParseNumber<T>(text);
  if (number) out = *number;
  return number ? "" : NotA("a number", text);
}
}  // namespace

std::string FromText(std::string_view text, double& out) { return ReadNumber(text, out); }
std::string FromText(std::string_view text, float& out) { return ReadNumber(text, out); }

std::string FromText(std::string_view text, Range& out) {
  size_t dots = text.find("..");
  // Filled apart from `out`, so that a bad second half leaves `out` as it was.
  Range range;
  if (dots == text.npos || !FromText(text.substr(0, dots), range.min).empty() ||
      !FromText(text.substr(dots + 2), range.max).empty())
    return NotA("a range like 24..40", text);
  out = range;
  return {};
}

std::string FromText(std::string_view text, Quat& out) {
  Vec3 degrees{0, 0, 0};
  std::string mistake = text.find(',') == text.npos ? FromText(text, degrees.z) : FromText(text, degrees);
  if (mistake.empty()) out = FromEuler(degrees);
  return mistake;
}

std::string FromText(std::string_view text, Vec2& out) { return ReadVector(text, out, "two numbers with a comma"); }
std::string FromText(std::string_view text, Vec3& out) { return ReadVector(text, out, "three numbers with commas"); }
std::string FromText(std::string_view text, Vec4& out) { return ReadVector(text, out, "four numbers with commas"); }

std::string FromText(std::string_view text, Colour& out) {
  // The table's values begin with # and its names don't, so the inner call goes straight on to the
  // digits.
  for (const NamedColour& named : namedColours)
    if (named.name == text) return FromText(named.value, out);
  if (!text.starts_with('#')) return NotA("a colour like #ff8800", text);
  size_t digits = text.size() - 1;
  uint32_t value = 0;
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  bool read = error == std::errc() && end == text.data() + text.size();
  if (!read || (digits != 3 && digits != 4 && digits != 6 && digits != 8)) return NotA("a colour like #ff8800", text);
  int bits = digits > 4 ? 8 : 4;
  // Three or six digits have no alpha, so a full one is appended: #f80 becomes 0xf80f, and its
  // parts 15, 8, 0 and 15 are divided by 15, which gives 1, 0.53, 0 and 1.
  if (digits % 4) value = value << bits | ((1u << bits) - 1);
  auto part = [&](int place) { return float(value >> (bits * place) & ((1u << bits) - 1)) / float((1 << bits) - 1); };
  out = {part(3), part(2), part(1), part(0)};
  return {};
}
