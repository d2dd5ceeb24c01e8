#include "engine/net/ByteReader.h"

std::span<const uint8_t> ByteReader::ReadBytes(size_t size) {
  if (size > left())
    throw WireFailure("the message ends after " + std::to_string(m_bytes.size()) + " bytes, " + std::to_string(size - left()) +
                      " too early");
  std::span<const uint8_t> taken = m_bytes.subspan(m_place, size);
  m_place += size;
  return taken;
}

void ReadValue(ByteReader& reader, std::optional<std::string>& out) {
  size_t length = reader.Read<uint16_t>();
  if (length == 0) return out.reset();
  if (length - 1 > maxWireText) throw WireFailure("a text of " + std::to_string(length - 1) + " bytes is too long");
  std::span<const uint8_t> text = reader.ReadBytes(length - 1);
  out.emplace(text.begin(), text.end());
}

void ReadValue(ByteReader& reader, std::optional<Bytes>& out) {
  size_t length = reader.Read<uint32_t>();
  if (length == 0) return out.reset();
  std::span<const uint8_t> bytes = reader.ReadBytes(length - 1);
  out.emplace(bytes.begin(), bytes.end());
}

void ReadValue(ByteReader& reader, std::string& out) {
  std::optional<std::string> text;
  ReadValue(reader, text);
  out = std::move(text).value_or("");
}

void ReadValue(ByteReader& reader, Bytes& out) {
  std::optional<Bytes> bytes;
  ReadValue(reader, bytes);
  out = std::move(bytes).value_or(Bytes());
}
