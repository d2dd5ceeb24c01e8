#pragma once
// Reads what ByteWriter wrote. Everything here bears any bytes from outside.
#include "engine/base/Describe.h"
#include "engine/net/ByteWriter.h"

/// Reads values in their order from bytes that somebody else holds. Throws WireFailure where they don't fit.
class ByteReader {
 public:
  ByteReader() = default;
  explicit ByteReader(std::span<const uint8_t> bytes) : m_bytes(bytes) {}

  template <class... T> void Read(T&... out) { (ReadValue(*this, out), ...); }
  template <class T> T Read() {
    T value{};
    ReadValue(*this, value);
    return value;
  }
  std::span<const uint8_t> ReadBytes(size_t size);

  size_t place() const { return m_place; }
  size_t left() const { return m_bytes.size() - m_place; }
  /// Back to an earlier place.
  void Rewind(size_t place = 0) { m_place = std::min(place, m_place); }

 private:
  std::span<const uint8_t> m_bytes;
  size_t m_place = 0;
};

template <WireNumber T> void ReadValue(ByteReader& reader, T& out) {
  std::memcpy(&out, reader.ReadBytes(sizeof out).data(), sizeof out);
}
template <std::same_as<bool> T> void ReadValue(ByteReader& reader, T& out) { out = reader.Read<uint8_t>() != 0; }

/// An enumeration with a table of names takes only values that have one.
template <class E>
requires std::is_enum_v<E>
void ReadValue(ByteReader& reader, E& out) {
  auto number = reader.Read<typename EnumWire<E>::Type>();
  if constexpr (NamedEnum<E>)
    if (NameOf(E(number)).empty()) throw WireFailure(std::to_string(number) + " is no value of its enumeration");
  out = E(number);
}

/// None is read as an empty text here; an optional tells them apart.
void ReadValue(ByteReader& reader, std::string& out);
void ReadValue(ByteReader& reader, std::optional<std::string>& out);
void ReadValue(ByteReader& reader, Bytes& out);
void ReadValue(ByteReader& reader, std::optional<Bytes>& out);

inline void ReadValue(ByteReader& reader, Vec2& v) { reader.Read(v.x, v.y); }
inline void ReadValue(ByteReader& reader, Vec3& v) { reader.Read(v.x, v.y, v.z); }
inline void ReadValue(ByteReader& reader, Quat& q) { reader.Read(q.x, q.y, q.z, q.w); }
