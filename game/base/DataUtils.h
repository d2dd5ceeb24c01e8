#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Dates.h"
#include "engine/base/Format.h"

/// Writes the two largest units of a time, without those that are 0: "1d 3h", "2h 5m", "45s".
std::string FormatRushTime(TimeSpan span);
/// Writes a range like "1 680 - 2 520", or one amount if both are the same.
std::string FormatAmounts(int least, int most);

/// Fills numbers into a description. If they don't fit the text, the log says so, and the result is "FORMAT_ERROR".
std::string SafeFormatDescription(std::string_view format, std::span<const FormatValue> args);
template <class... T> std::string SafeFormatDescription(std::string_view format, const T&... args) {
  std::array<FormatValue, sizeof...(T)> values{FormatValue(args)...};
  return SafeFormatDescription(format, std::span<const FormatValue>(values));
}

/// Gives 32 upper-case digits. Each UTF-16 unit outside ASCII is hashed as "?", because the servers do the same.
std::string CalculateMD5Hash(std::string_view text);

/// A name has 2 to 12 characters, no blank at its start or end, and no two blanks in a row.
bool IsAValidNickname(std::string_view name);

struct HostAndPort {
  std::string host;
  uint16_t port;
};
/// Reads "host:port". Empty unless there is exactly one colon.
std::optional<HostAndPort> ParseHostAndPort(std::string_view text);
