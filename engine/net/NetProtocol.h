#pragma once
// How messages are sent: a packet holds some of them, and each has its length, its kind and its body.
#include "engine/net/Wire.h"

/// What a message is about. The client begins with Hello, and the server answers with Welcome or Refused. Until then all others
/// are wrong.
enum class NetKind : uint8_t {
  Hello,      // to the server: protocol, version of the classes and messages
  Welcome,    // to the client: it may go on
  Refused,    // to the client: why it may not
  Ready,      // to the server: objects may come
  Message,    // both ways: number, record
  Command,    // to the server: object, number, arguments
  Call,       // to the client: the same
  Spawn,      // to the client: object, template, whether it is its own, place, full state
  Ownership,  // to the client: object, whether it is its own
  State,      // to the client: object, which values, values
  Despawn,    // to the client: object
};

inline constexpr uint32_t netProtocol = 1;
inline constexpr size_t maxNetPacket = 1024 * 1024;

/// A number that is small most of the time: numbers below 128 take one byte, others more.
struct SmallNumber {
  uint32_t value = 0;
};
void WriteValue(ByteWriter& writer, const SmallNumber& number);
void ReadValue(ByteReader& reader, SmallNumber& number);

/// Makes the bytes of a message, which can be sent to many clients.
template <class... T> Bytes NetMessageBytes(NetKind kind, const T&... values) {
  ByteWriter writer;
  writer.Write(uint8_t(kind), values...);
  return writer.Take();
}

/// Bytes that are written as they are, without their length.
struct RawBytes {
  std::span<const uint8_t> bytes;
};
inline void WriteValue(ByteWriter& writer, const RawBytes& raw) { writer.Append(raw.bytes.data(), raw.bytes.size()); }

/// Collects the messages of a frame for one receiver.
class Outbox {
 public:
  /// Adds a message. False if the packet is full and must be sent first.
  bool Add(std::span<const uint8_t> message);
  const Bytes& packet() const { return m_writer.bytes(); }
  void Clear() { m_writer.Clear(); }

 private:
  ByteWriter m_writer;
};
