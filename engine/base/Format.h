#pragma once
#include <array>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Describe.h"
#include "engine/base/Number.h"

/// A value that fills a hole in a text.
class FormatValue {
 public:
  FormatValue(std::string text) : m_value(std::move(text)) {}
  FormatValue(std::string_view text) : m_value(std::string(text)) {}
  FormatValue(const char* text) : m_value(std::string(text)) {}
  FormatValue(float number) : m_value(number) {}
  FormatValue(double number) : m_value(number) {}
  template <std::same_as<bool> T> FormatValue(T value) : m_value(std::string(value ? "True" : "False")) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) FormatValue(T number) : m_value(Saturate<int64_t>(number)) {}
  template <NamedEnum E> FormatValue(E value) : m_value(int64_t(value)) {
    if (!NameOf(value).empty()) m_value = std::string(NameOf(value));
  }

  bool IsText() const { return std::holds_alternative<std::string>(m_value); }
  std::string Text() const;
  /// Throws std::invalid_argument for a pattern that doesn't fit the value.
  std::string Text(std::string_view pattern, char groupSeparator) const;

 private:
  std::variant<std::string, int64_t, float, double> m_value;
};

/// Fills the holes in a text: {0}, {1:0}, {0:00}, {0:0.#}, {0:#,0}, {0:d}, {0:n2}. {{ and }} stand for braces. The result is the
/// same on all devices. If a hole has no value or a brace is missing, it gives "FORMAT_ERROR" and says why in `failure`.
std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values, std::string* failure = nullptr);

template <class... T> std::string FormatText(std::string_view pattern, const T&... values) {
  std::array<FormatValue, sizeof...(T)> list{FormatValue(values)...};
  return FormatValues(pattern, list);
}

/// Writes a single number with such a pattern: FormatNumber(1500, "#,0", ' ') gives "1 500".
std::string FormatNumber(const FormatValue& number, std::string_view pattern, char groupSeparator = ',');
