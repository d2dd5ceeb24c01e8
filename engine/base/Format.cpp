/*
 * Fills the holes of a text and writes numbers by patterns. A hole picks a value by its index, and
 * what follows its colon is the pattern. With a pattern, a number first becomes a Decimal, which
 * is then rounded and printed digit by digit, so whole numbers and fractions share one path. Short
 * forms such as "n2" are turned into a pattern of places before that. A bad pattern throws
 * std::invalid_argument, which FormatValues turns into "FORMAT_ERROR" and FormatNumber lets
 * through.
 */
#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace {
/// A number as decimal digits. 0.0125 has the digits "125", and its `point` is −1.
struct Decimal {
  bool negative = false;
  std::string digits;  // without zeros at the beginning
  int point = 0;       // how many digits are before the decimal point

  // Rounds halves away from zero, as the sign is kept apart. If all kept digits are 9, a 1 goes in
  // front and the point moves: 999.5 without decimals has the digits "9995" and point 3, so "999"
  // becomes "000" and then "1000" with point 4.
  void RoundTo(int decimals) {
    int keep = point + decimals;
    if (keep >= int(digits.size())) return;
    // With keep at 0, the first digit still decides: 0.7 without decimals has "7" and point 0, and
    // becomes "1" with point 1. Below 0, the number is too small to be rounded up.
    bool up = keep >= 0 && digits[size_t(keep)] >= '5';
    digits.resize(size_t(std::max(keep, 0)));
    if (!up) return;
    int i = keep - 1;
    while (i >= 0 && digits[size_t(i)] == '9') digits[size_t(i--)] = '0';
    if (i >= 0) {
      digits[size_t(i)]++;
    } else {
      digits.insert(0, "1");
      point++;
    }
  }
  char Digit(int place) const {  // 0 is the last digit before the decimal point, and −1 the first one after it
    int i = point - 1 - place;
    return i >= 0 && i < int(digits.size()) ? digits[size_t(i)] : '0';
  }
  bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }
};

Decimal DecimalOf(int64_t value) {
  Decimal decimal{value < 0, std::to_string(value), 0};
  // Takes the minus out of the text, because negating the smallest int64_t would overflow.
  if (value < 0) decimal.digits.erase(0, 1);
  // Zero has no digits, so that a # shows nothing for it.
  if (value == 0) decimal.digits.clear();
  decimal.point = int(decimal.digits.size());
  return decimal;
}

/// Only takes the digits that the number's type really has, so that 0.35f is rounded as 0.35 and not as 0.34999999.
Decimal DecimalOf(double value, int significant) {
  if (!std::isfinite(value)) throw std::invalid_argument("a number without digits");
  if (value == 0) return {};
  char text[40];
  char* end = std::to_chars(text, std::end(text), std::abs(value), std::chars_format::scientific, significant - 1).ptr;
  std::string_view all(text, size_t(end - text));
  size_t exponent = all.find('e');
  int power = 0;
  // from_chars takes no plus sign, so that is skipped. 0.0125 is written as 1.25 with zeros and
  // e-02, which gives power −2 and point −1.
  const char* powerText = text + exponent + (all[exponent + 1] == '+' ? 2 : 1);
  std::from_chars(powerText, end, power);
  Decimal decimal{value < 0, std::string(all.substr(0, exponent)), power + 1};
  std::erase(decimal.digits, '.');
  return decimal;
}

// Needs the rounded number, so that −0.04 by "0.0" gives "0.0" without a minus.
std::string Sign(const Decimal& number) { return number.negative && !number.IsZero() ? "-" : ""; }

/// Writes a number by a pattern such as "0", "00", "0.#", "#,0" or "# ##0". A 0 always shows its digit, and a # only if there is
/// one. Other characters are copied.
std::string PrintPlaces(Decimal number, std::string_view pattern, char groupSeparator) {
  size_t pointAt = std::min(pattern.find('.'), pattern.size());
  std::string_view whole = pattern.substr(0, pointAt), decimals = pattern.substr(std::min(pointAt + 1, pattern.size()));
  number.RoundTo(int(std::ranges::count(decimals, '0') + std::ranges::count(decimals, '#')));

  bool grouped = whole.find(',') != whole.npos;
  std::string result;  // written from right to left
  int place = 0, places = int(std::ranges::count(whole, '0') + std::ranges::count(whole, '#'));
  auto put = [&] {
    if (grouped && place > 0 && place % 3 == 0) result += groupSeparator;
    result += number.Digit(place++);
  };
  for (size_t i = whole.size(); i-- > 0;) {
    if (whole[i] == ',') continue;
    if (whole[i] != '0' && whole[i] != '#') {
      result += whole[i];
      continue;
    }
    if (whole[i] == '0' || place < number.point)
      put();
    else
      place++;
    // The leftmost place also takes all digits that are left, so that a short pattern doesn't cut
    // the number: 1234567 by "#,0" gives "1,234,567".
    if (--places == 0)
      while (place < number.point) put();
  }
  std::ranges::reverse(result);
  result.insert(0, Sign(number));

  size_t needed = result.size();
  if (!decimals.empty()) result += '.';
  place = 0;
  for (char c : decimals) {
    result += c == '0' || c == '#' ? number.Digit(--place) : c;
    // `needed` is the length up to the last character that must stay. 2 by "0.#" first becomes
    // "2.0" and is then cut back to "2", so the point goes too.
    if (c != '#' || result.back() != '0') needed = result.size();
  }
  result.resize(needed);
  return result;
}

/// Writes a number by a letter and a number of digits: "d", "d2", "n2", "f1".
std::string PrintStandard(const Decimal& number, char letter, std::string_view count, char groupSeparator) {
  // Without a count, "d" has one digit, while "n" and "f" have two decimals. "n2" becomes
  // "#,0.00", and "d3" becomes "000".
  std::optional<int> digits = count.empty() ? (letter == 'd' ? 1 : 2) : ParseNumber<int>(count);
  if (!digits || *digits < 0 || *digits > 20) throw std::invalid_argument("bad number of digits");
  if (letter == 'd') return PrintPlaces(number, std::string(size_t(std::max(*digits, 1)), '0'), groupSeparator);
  std::string places = letter == 'n' ? "#,0" : "0";
  if (*digits > 0) places.append(".").append(size_t(*digits), '0');
  return PrintPlaces(number, places, groupSeparator);
}
}  // namespace

std::string FormatValue::Text() const {
  if (auto* number = std::get_if<int64_t>(&m_value)) return std::to_string(*number);
  if (auto* number = std::get_if<float>(&m_value)) return Shortest(*number);
  if (auto* number = std::get_if<double>(&m_value)) return Shortest(*number);
  return std::get<std::string>(m_value);
}

std::string FormatValue::Text(std::string_view pattern, char groupSeparator) const {
  // A text ignores its pattern, and so does an enumeration's value that has a name, as it is held
  // as text.
  if (pattern.empty() || IsText()) return Text();
  auto* whole = std::get_if<int64_t>(&m_value);
  auto* single = std::get_if<float>(&m_value);
  Decimal number = whole ? DecimalOf(*whole) : single ? DecimalOf(*single, 7) : DecimalOf(std::get<double>(m_value), 15);
  // Sets the bit that makes a capital letter small, so "N2" works like "n2". The characters 0 and
  // # have this bit already.
  char letter = char(pattern[0] | 0x20);
  if (letter == 'd' && !whole) throw std::invalid_argument("\"d\" is for whole numbers");
  if (letter == 'd' || letter == 'n' || letter == 'f') return PrintStandard(number, letter, pattern.substr(1), groupSeparator);
  if (pattern.find_first_of("0#") == pattern.npos) throw std::invalid_argument("unknown number pattern");
  return PrintPlaces(std::move(number), pattern, groupSeparator);
}

std::string FormatNumber(const FormatValue& number, std::string_view pattern, char groupSeparator) {
  return number.Text(pattern, groupSeparator);
}

namespace {
std::string FillHole(std::string_view hole, std::span<const FormatValue> values) {
  size_t colon = std::min(hole.find(':'), hole.size());
  std::optional<size_t> index = ParseNumber<size_t>(hole.substr(0, colon));
  if (!index) throw std::invalid_argument("bad hole");
  if (*index >= values.size()) throw std::invalid_argument("no value");
  return values[*index].Text(hole.substr(std::min(colon + 1, hole.size())), ',');
}

std::string Fill(std::string_view pattern, std::span<const FormatValue> values) {
  std::string result;
  for (size_t i = 0; i < pattern.size(); i++) {
    char c = pattern[i];
    if (c != '{' && c != '}') {
      result += c;
    } else if (i + 1 < pattern.size() && pattern[i + 1] == c) {
      // Skips the second brace of a pair, so "{{0}}" gives "{0}" and isn't taken for a hole.
      result += pattern[++i];
    } else {
      size_t end = pattern.find('}', i);
      if (c == '}' || end == pattern.npos) throw std::invalid_argument("a brace without its partner");
      std::string_view hole = pattern.substr(i + 1, end - i - 1);
      try {
        result += FillHole(hole, values);
      } catch (const std::invalid_argument& failure) {
        throw std::invalid_argument(std::string(failure.what()) + " for {" + std::string(hole) + "}");
      }
      // Stands on the closing brace now, and the loop steps over it.
      i = end;
    }
  }
  return result;
}
}  // namespace

std::string FormatValues(std::string_view pattern, std::span<const FormatValue> values, std::string* failure) {
  try {
    return Fill(pattern, values);
  } catch (const std::invalid_argument& thrown) {
    if (failure) *failure = std::string(thrown.what()) + " in \"" + std::string(pattern) + "\"";
    return "FORMAT_ERROR";
  }
}
