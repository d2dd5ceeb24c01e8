#include "engine/net/NetProtocol.h"

void WriteValue(ByteWriter& writer, const SmallNumber& number) {
  uint32_t rest = number.value;
  for (; rest >= 0x80; rest >>= 7) writer.Write(uint8_t(rest | 0x80));
  writer.Write(uint8_t(rest));
}

void ReadValue(ByteReader& reader, SmallNumber& number) {
  number.value = 0;
  for (int shift = 0; shift < 35; shift += 7) {
    auto byte = reader.Read<uint8_t>();
    number.value |= uint32_t(byte & 0x7f) << shift;
    if (byte < 0x80) return;
  }
  throw WireFailure("a number is too long");
}

bool Outbox::Add(std::span<const uint8_t> message) {
  constexpr size_t head = 5;
  if (message.size() + head > maxNetPacket)
    throw WireFailure("a message of " + std::to_string(message.size()) + " bytes is too long");
  if (m_writer.size() + message.size() + head > maxNetPacket) return false;
  m_writer.Write(SmallNumber{uint32_t(message.size())}, RawBytes{message});
  return true;
}
