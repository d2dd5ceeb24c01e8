#include "game/records/social/PacketProtocol.h"

#include <algorithm>

Bytes PacketProtocol::WrapMessage(std::span<const uint8_t> message) {
  if (message.size() > INT16_MAX) throw WireFailure("a message of " + std::to_string(message.size()) + " bytes is too long");
  ByteWriter writer;
  writer.Write(int16_t(message.size()));
  writer.Append(message.data(), message.size());
  return writer.Take();
}

void PacketProtocol::DataReceived(std::span<const uint8_t> data) {
  while (!data.empty()) {
    size_t count = std::min(m_part.size() - m_received, data.size());
    std::copy_n(data.begin(), count, m_part.begin() + long(m_received));
    data = data.subspan(count);
    m_received += count;
    if (m_received < m_part.size()) return;
    if (m_isLength) {
      ReadLength();
    } else {
      m_received = 0;
      m_isLength = true;
      MessageArrived(std::exchange(m_part, Bytes(2)));
    }
  }
}

void PacketProtocol::ReadLength() {
  int16_t length = 0;
  std::memcpy(&length, m_part.data(), sizeof length);
  if (length < 0) throw ProtocolViolation("Message length is less than zero");
  if (m_maxMessageSize > 0 && length > m_maxMessageSize)
    throw ProtocolViolation("Message length " + std::to_string(length) + " is larger than maximum message size " +
                            std::to_string(m_maxMessageSize));
  m_received = 0;
  if (length == 0) return MessageArrived({});
  m_part.resize(size_t(length));
  m_isLength = false;
}
