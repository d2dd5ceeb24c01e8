#pragma once
// Reads what a ByteWriter has written. Bytes from outside can't harm it, whatever they are.
#include "engine/base/Describe.h"
#include "engine/net/ByteWriter.h"

/// Reads values in their order. It doesn't copy the bytes, so they must stay. Throws WireFailure if the bytes hold no such value.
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

  size_t left() const { return m_bytes.size() - m_place; }

 private:
  std::span<const uint8_t> m_bytes;
  size_t m_place = 0;
};

template <WireNumber T> void ReadValue(ByteReader& reader, T& out) {
  std::memcpy(&out, reader.ReadBytes(sizeof out).data(), sizeof out);
}
template <std::same_as<bool> T> void ReadValue(ByteReader& reader, T& out) { out = reader.Read<uint8_t>() != 0; }

/// If an enumeration has names, see ENUM, only values with a name are accepted.
template <class E>
requires std::is_enum_v<E>
void ReadValue(ByteReader& reader, E& out) {
  auto number = reader.Read<typename EnumWire<E>::Type>();
  if constexpr (NamedEnum<E>)
    if (NameOf(E(number)).empty()) throw WireFailure(std::to_string(number) + " is no value of its enumeration");
  out = E(number);
}

/// A missing text becomes an empty one. Read an optional text to tell them apart.
void ReadValue(ByteReader& reader, std::string& out);
void ReadValue(ByteReader& reader, std::optional<std::string>& out);
void ReadValue(ByteReader& reader, Bytes& out);
void ReadValue(ByteReader& reader, std::optional<Bytes>& out);

inline void ReadValue(ByteReader& reader, Vec2& v) { reader.Read(v.x, v.y); }
inline void ReadValue(ByteReader& reader, Vec3& v) { reader.Read(v.x, v.y, v.z); }
inline void ReadValue(ByteReader& reader, Quat& q) { reader.Read(q.x, q.y, q.z, q.w); }
