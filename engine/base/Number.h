#pragma once
// Numbers and their texts, the same on every device: no locale, and no undefined conversion.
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

/// The number that the whole text stands for, none for anything else or out of range. A point for decimals; blanks
/// around it and a plus sign are allowed.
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

/// The number without needless digits: at most 7 for a float, so that 0.05f * 100 reads "5".
std::string Shortest(float value);
std::string Shortest(double value);

/// Clamps to the range of T; cuts toward zero; NaN gives 0.
template <Number T, Number V> constexpr T Saturate(V value) {
  using Limits = std::numeric_limits<T>;
  if constexpr (std::floating_point<T>) {
    return T(value);
  } else if constexpr (std::floating_point<V>) {
    if (value != value) return 0;
    // the first number above the range, which a floating-point number holds exactly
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
/// To the nearest, halves to the even neighbour.
inline double RoundHalfEven(double value) { return std::nearbyint(value); }
inline int RoundToInt(double value) { return ToInt(RoundHalfEven(value)); }

/// Stop at the ends of the type's range.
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

/// Go round at the ends, as hashes and some counters want it.
template <std::integral T> constexpr T WrapAdd(T a, T b) {
  T sum;
  __builtin_add_overflow(a, b, &sum);
  return sum;
}
