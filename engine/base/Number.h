#pragma once
// Reads, writes and converts numbers in the same way on every device.
#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

template <class T>
concept Number = std::integral<T> || std::floating_point<T>;

/// Reads a text that is a number and nothing else. Decimals have a point; a plus sign and blanks around the number are allowed.
/// Nothing if the text is no number, or one that the type can't hold.
std::optional<int64_t> ParseWhole(std::string_view text);
std::optional<uint64_t> ParseUnsigned(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);

template <Number T> std::optional<T> ParseNumber(std::string_view text) {
  if constexpr (std::same_as<T, float>) {
    return ParseFloat(text);
  } else if constexpr (std::floating_point<T>) {
    return ParseDouble(text);
  } else if constexpr (std::same_as<T, uint64_t>) {
    return ParseUnsigned(text);
  } else {
    std::optional<int64_t> number = ParseWhole(text);
    return number && std::in_range<T>(*number) ? std::optional<T>(T(*number)) : std::nullopt;
  }
}

/// Writes a number with as few digits as possible. A float has at most 7, so that 0.05f * 100 is "5".
std::string Shortest(float value);
std::string Shortest(double value);

/// Converts a number without its fraction. What T can't hold becomes its lowest or highest number, and NaN becomes 0.
template <Number T, Number V> constexpr T Saturate(V value) {
  using Limits = std::numeric_limits<T>;
  if constexpr (std::floating_point<T>) {
    return T(value);
  } else if constexpr (std::floating_point<V>) {
    if (value != value) return 0;
    // the first number that is too high; a float or double can hold it exactly
    constexpr V end = V(T(1) << (Limits::digits - 1)) * 2;
    if (value >= end) return Limits::max();
    return value <= V(Limits::min()) ? Limits::min() : T(value);
  } else {
    if (std::cmp_less(value, Limits::min())) return Limits::min();
    return std::cmp_greater(value, Limits::max()) ? Limits::max() : T(value);
  }
}
constexpr int ToInt(double value) { return Saturate<int>(value); }
inline int CeilToInt(double value) { return ToInt(std::ceil(value)); }
inline int FloorToInt(double value) { return ToInt(std::floor(value)); }
/// Rounds to the nearest whole number, and halves to the even one.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
inline int RoundToInt(double value) { return ToInt(RoundHalfEven(value)); }

/// If the type can't hold the result, these give its lowest or highest number.
template <std::integral T> constexpr T SaturateAdd(T a, T b) {
  T sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b < 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}
template <std::integral T> constexpr T SaturateSubtract(T a, T b) {
  T difference;
  if (!__builtin_sub_overflow(a, b, &difference)) return difference;
  return std::is_unsigned_v<T> || b > 0 ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}
template <std::integral T> constexpr T SaturateMultiply(T a, T b) {
  T product;
  if (!__builtin_mul_overflow(a, b, &product)) return product;
  return (a < 0) != (b < 0) ? std::numeric_limits<T>::min() : std::numeric_limits<T>::max();
}

/// After the highest number these go on at the lowest, as hashes and some counters need it.
template <std::integral T> constexpr T WrapAdd(T a, T b) {
  T sum;
  __builtin_add_overflow(a, b, &sum);
  return sum;
}
