#pragma once
// Text is UTF-8. 16-bit units exist only where lengths, hashes and codecs need them.
#include <string>
#include <string_view>
#include <vector>

/// Ignoring case means A to Z: ids and names of classes.
bool Iequals(std::string_view a, std::string_view b);
bool Icontains(std::string_view text, std::string_view part);
/// A to Z only.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
/// The order in which people of the device's language expect names: below 0, 0 or above 0.
int Collate(std::string_view a, std::string_view b);

/// Whatever is no valid text becomes U+FFFD, halves without their partner included.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);
/// How many 16-bit units the text has: the length that limits for players' texts mean.
size_t Utf16Length(std::string_view text);
/// One element a character, for texts that are typed out or filtered.
std::u32string ToUtf32(std::string_view text);
std::string FromUtf32(std::u32string_view text);

inline constexpr std::string_view blanks = " \t\r\n\v\f";
std::string_view Trim(std::string_view text, std::string_view characters = blanks);
/// Views into the text; empty parts are kept.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Replace(std::string_view text, std::string_view part, std::string_view by);
