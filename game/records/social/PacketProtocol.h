#pragma once
#include <functional>

#include "engine/net/ByteWriter.h"

/// The stream is damaged, so nothing more can be read from this connection. It has to be closed.
struct ProtocolViolation : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Cuts the stream between client and social server into messages. Before each message stands its length, a signed 16-bit number.
class PacketProtocol {
 public:
  /// A longer message is a ProtocolViolation. With 0 or less any length is allowed.
  explicit PacketProtocol(int16_t maxMessageSize = 0) : m_maxMessageSize(maxMessageSize) {}

  /// Puts the length before a message. Throws WireFailure if it is too long.
  static Bytes WrapMessage(std::span<const uint8_t> message);
  /// Gives two empty messages, which only keep the connection open.
  static Bytes WrapKeepaliveMessage() { return Bytes(4); }

  /// Reads the next bytes of the stream, which may end anywhere, and calls MessageArrived for each complete message.
  void DataReceived(std::span<const uint8_t> data);
  std::function<void(Bytes)> MessageArrived;

 private:
  void ReadLength();

  int m_maxMessageSize;
  Bytes m_part = Bytes(2);  // the next message, or its length while that isn't complete
  size_t m_received = 0;    // how many bytes of m_part have arrived
  bool m_isLength = true;
};
