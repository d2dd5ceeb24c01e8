#include "engine/base/Number.h"

#include <charconv>

#include "engine/base/Text.h"

namespace {
template <class T> std::optional<T> ParseAll(std::string_view text) {
  text = Trim(text);
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  T value{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc{} || end != text.data() + text.size()) return {};
  if constexpr (std::floating_point<T>)
    if (!std::isfinite(value)) return {};
  return value;
}

/// Writes a number. If its size isn't between `plainFrom` and `plainTo`, it has an exponent.
template <class T, class... Precision> std::string Print(T value, T plainFrom, T plainTo, Precision... precision) {
  T size = std::abs(value);
  bool plain = size == 0 || (size >= plainFrom && size < plainTo);
  char text[64];
  char* end =
      std::to_chars(text, std::end(text), value, plain ? std::chars_format::fixed : std::chars_format::scientific, precision...)
          .ptr;
  return value == 0 ? "0" : std::string(text, end);
}
}  // namespace

std::optional<int64_t> ParseWhole(std::string_view text) { return ParseAll<int64_t>(text); }
std::optional<uint64_t> ParseUnsigned(std::string_view text) { return ParseAll<uint64_t>(text); }
std::optional<double> ParseDouble(std::string_view text) { return ParseAll<double>(text); }
std::optional<float> ParseFloat(std::string_view text) { return ParseAll<float>(text); }

std::string Shortest(double value) { return Print(value, 1e-5, 1e15); }

std::string Shortest(float value) {
  if (value == std::floor(value) || !std::isfinite(value)) return Print(value, 1e-5f, 1e15f);
  char digits[32];  // 7 digits; as a double they don't have the float's rounding error
  char* end = std::to_chars(digits, std::end(digits), value, std::chars_format::scientific, 6).ptr;
  double rounded = value;
  std::from_chars(digits, end, rounded);
  return Shortest(rounded);
}
