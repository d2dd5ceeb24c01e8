#include "game/records/TextCodec.h"

#include <bit>
#include <cstring>

#include "engine/base/Codec.h"
#include "engine/base/Text.h"

static_assert(std::endian::native == std::endian::little);

std::string Compress(std::string_view text) {
  std::u16string units = ToUtf16(text);
  return ToBase64(Gzip({reinterpret_cast<const char*>(units.data()), units.size() * 2}));
}

std::optional<std::string> Decompress(std::string_view text, size_t limit) {
  std::optional<std::string> bytes = FromBase64(text);
  if (bytes) bytes = Gunzip(*bytes, limit);
  if (!bytes || bytes->size() % 2) return {};
  std::u16string units(bytes->size() / 2, u'\0');
  std::memcpy(units.data(), bytes->data(), bytes->size());
  return FromUtf16(units);
}

std::optional<std::string> PlainText(std::string_view value, size_t limit) {
  if (IsCompressed(value)) return Decompress(value, limit);
  return std::string(value);
}
