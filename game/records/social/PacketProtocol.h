#pragma once
#include <functional>

#include "engine/net/ByteWriter.h"

/// A stream that can't be cut into messages any more: its connection has to end.
struct ProtocolViolation : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Cuts what client and social server send each other into messages. Before each stands its length: 16 bits, with a sign.
class PacketProtocol {
 public:
  /// Longer messages are violations; 0 or less: any length will do.
  explicit PacketProtocol(int16_t maxMessageSize = 0) : m_maxMessageSize(maxMessageSize) {}

  /// The message as it goes over the line. Throws WireFailure for one that is too long.
  static Bytes WrapMessage(std::span<const uint8_t> message);
  /// Two empty messages, which say nothing.
  static Bytes WrapKeepaliveMessage() { return Bytes(4); }

  /// Takes the next bytes of the stream, cut anywhere; hands on each message that they complete.
  void DataReceived(std::span<const uint8_t> data);
  std::function<void(Bytes)> MessageArrived;

 private:
  void ReadLength();

  int m_maxMessageSize;
  Bytes m_part = Bytes(2);  // of the length, or of the message
  size_t m_received = 0;    // bytes of it
  bool m_isLength = true;
};
