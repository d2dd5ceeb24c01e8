#pragma once
// Compressed, encoded and hashed bytes. Bytes travel in strings.
#include <optional>
#include <string>
#include <string_view>

/// One gzip member.
std::string Gzip(std::string_view bytes);
/// None when it isn't whole and sound gzip data, or holds more than `limit` bytes.
std::optional<std::string> Gunzip(std::string_view bytes, size_t limit);

/// The standard alphabet, padded, in one line.
std::string ToBase64(std::string_view bytes);
/// Blanks and line ends don't count; none for anything else that isn't Base64.
std::optional<std::string> FromBase64(std::string_view text);

/// 16 and 32 bytes.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
/// Two upper-case digits a byte.
std::string ToHex(std::string_view bytes);
