#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Compresses a text as the backend does for long ones: UTF-16 in little endian, then gzip, then Base64.
std::string Compress(std::string_view text);

/// How many bytes a compressed text from outside may have once it is decompressed.
inline constexpr size_t maxDecompressed = 32 << 20;
/// Empty if the text isn't compressed in this way, or would become longer than `limit`.
std::optional<std::string> Decompress(std::string_view text, size_t limit = maxDecompressed);

/// Compressed texts all begin with the same letters.
constexpr bool IsCompressed(std::string_view text) { return text.starts_with("H4sI"); }
/// Decompresses a value if it is compressed, and gives any other as it is.
std::optional<std::string> PlainText(std::string_view value, size_t limit = maxDecompressed);
