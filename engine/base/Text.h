#pragma once
// All texts are UTF-8. Some lengths, hashes and formats are defined for 16-bit units: convert texts only for them.
#include <string>
#include <string_view>
#include <vector>

/// Compares names and ids. Only A to Z are the same as a to z.
bool Iequals(std::string_view a, std::string_view b);
bool Icontains(std::string_view text, std::string_view part);
/// Changes only the letters A to Z.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
/// Compares names for a sorted list, as is usual in the device's language. Negative if `a` comes first, 0 if they are equal.
int Collate(std::string_view a, std::string_view b);

/// Each invalid part becomes U+FFFD.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);
/// The number of 16-bit units. Limits for the length of players' texts count these.
size_t Utf16Length(std::string_view text);
/// Gives one element for each character.
std::u32string ToUtf32(std::string_view text);
std::string FromUtf32(std::u32string_view text);

inline constexpr std::string_view blanks = " \t\r\n\v\f";
std::string_view Trim(std::string_view text, std::string_view characters = blanks);
/// The parts refer to `text`. They may be empty.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Replace(std::string_view text, std::string_view part, std::string_view by);
