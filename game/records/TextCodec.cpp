#include "game/records/TextCodec.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstring>

#include "engine/base/Codec.h"
#include "engine/base/Text.h"

static_assert(std::endian::native == std::endian::little);

std::string Compress(std::string_view text) {
  std::u16string units = ToUtf16(text);
  return ToBase64(Gzip({reinterpret_cast<const char*>(units.data()), units.size() * 2}));
}

namespace {
/// Converts UTF-16 bytes. Texts may have megabytes, so this goes in parts that fit into the processor's cache.
std::string FromUnits(std::string_view bytes) {
  std::string text;
  text.reserve(bytes.size() / 2);
  std::array<char16_t, 4096> part;
  for (size_t begin = 0; begin < bytes.size();) {
    size_t count = std::min(part.size(), (bytes.size() - begin) / 2);
    std::memcpy(part.data(), bytes.data() + begin, count * 2);
    if (count == part.size() && (part.back() & 0xFC00) == 0xD800) count--;  // its second half is in the next part
    text += FromUtf16({part.data(), count});
    begin += count * 2;
  }
  return text;
}
}  // namespace

std::optional<std::string> Decompress(std::string_view text, size_t limit) {
  std::optional<std::string> bytes = FromBase64(text);
  if (bytes) bytes = Gunzip(*bytes, limit);
  if (!bytes || bytes->size() % 2) return {};
  return FromUnits(*bytes);
}

std::optional<std::string> PlainText(std::string_view value, size_t limit) {
  if (IsCompressed(value)) return Decompress(value, limit);
  return std::string(value);
}
