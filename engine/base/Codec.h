#pragma once
// Compressed, encoded and hashed bytes. Bytes travel in strings.
#include <optional>
#include <string>
#include <string_view>

/// Compresses as a .gz file does.
std::string Gzip(std::string_view bytes);
/// Nothing when the data is incomplete or damaged, or when it would give more than `limit` bytes.
std::optional<std::string> Gunzip(std::string_view bytes, size_t limit);

/// Gives the common kind of Base64: with + and /, padded with =, in one line.
std::string ToBase64(std::string_view bytes);
/// Ignores blanks and line ends. Nothing for a text that isn't Base64.
std::optional<std::string> FromBase64(std::string_view text);

/// These hashes have 16 and 32 bytes.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);
/// Two upper-case digits a byte.
std::string ToHex(std::string_view bytes);
