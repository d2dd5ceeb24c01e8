#include "engine/net/ByteWriter.h"

void ByteWriter::Append(const void* data, size_t size) {
  auto* bytes = static_cast<const uint8_t*>(data);
  m_bytes.insert(m_bytes.end(), bytes, bytes + size);
}

void WriteValue(ByteWriter& writer, std::string_view text) {
  if (text.size() > maxWireText) throw WireFailure("a text of " + std::to_string(text.size()) + " bytes is too long to send");
  writer.Write(uint16_t(text.size() + 1));
  writer.Append(text.data(), text.size());
}

void WriteValue(ByteWriter& writer, std::span<const uint8_t> bytes) {
  writer.Write(uint32_t(bytes.size() + 1));
  writer.Append(bytes.data(), bytes.size());
}
