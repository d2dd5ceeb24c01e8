#pragma once
#include <optional>
#include <string>
#include <string_view>

/// How the backend keeps long texts: Base64 of one gzip member that holds the text's 16-bit units, little endian.
std::string Compress(std::string_view text);

/// No compressed text from outside may grow beyond this many bytes.
inline constexpr size_t maxDecompressed = 32 << 20;
/// None if it isn't such a text, or is longer than the limit.
std::optional<std::string> Decompress(std::string_view text, size_t limit = maxDecompressed);

/// Tells compressed texts from plain ones: all begin alike.
constexpr bool IsCompressed(std::string_view text) { return text.starts_with("H4sI"); }
/// For values that come in either form.
std::optional<std::string> PlainText(std::string_view value, size_t limit = maxDecompressed);
