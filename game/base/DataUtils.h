#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Dates.h"
#include "engine/base/Format.h"

/// "1d 3h", "2h 5m", "45s": the two largest units, a unit of 0 left out.
std::string FormatRushTime(TimeSpan span);
/// "1 680 - 2 520", or one amount when both are the same.
std::string FormatAmounts(int least, int most);

/// A description with its numbers; a text that doesn't fit them is logged and gives "FORMAT_ERROR".
std::string SafeFormatDescription(std::string_view format, std::span<const FormatValue> args);
template <class... T> std::string SafeFormatDescription(std::string_view format, const T&... args) {
  std::array<FormatValue, sizeof...(T)> values{FormatValue(args)...};
  return SafeFormatDescription(format, std::span<const FormatValue>(values));
}

/// 32 upper-case digits. Whatever is not ASCII counts as one "?" for each of its 16-bit units, as the servers do it.
std::string CalculateMD5Hash(std::string_view text);

/// 2 to 12 characters, no blank at either end, no two in a row.
bool IsAValidNickname(std::string_view name);

struct HostAndPort {
  std::string host;
  uint16_t port;
};
/// "host:port" with exactly one colon.
std::optional<HostAndPort> ParseHostAndPort(std::string_view text);
