#pragma once
// The game's wire form, shared with its peers: little endian; bool 1 byte; enumerations 32 bits; text a 16-bit length + 1,
// 0 for none; bytes a 32-bit length + 1, 0 for none; vectors as floats. Records: see Wire.h.
#include <bit>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Math.h"

using Bytes = std::vector<uint8_t>;

/// Thrown when a value can't be written, or when bytes can't be read. Only the message in which this happens is lost.
struct WireFailure : std::runtime_error {
  using std::runtime_error::runtime_error;
};

inline constexpr size_t maxWireText = 32767;  // bytes of UTF-8

/// As which type an enumeration is sent. Specialise it for those that don't have 32 bits.
template <class E> struct EnumWire { using Type = int32_t; };

template <class T>
concept WireNumber = std::is_arithmetic_v<T> && !std::is_same_v<T, bool> && sizeof(T) <= 8;
static_assert(std::endian::native == std::endian::little);

/// Writes values one after the other. Each takes as many bytes as its type has.
class ByteWriter {
 public:
  template <class... T> void Write(const T&... values) { (WriteValue(*this, values), ...); }
  void Append(const void* data, size_t size);

  const Bytes& bytes() const { return m_bytes; }
  size_t size() const { return m_bytes.size(); }
  void Clear() { m_bytes.clear(); }
  Bytes Take() { return std::exchange(m_bytes, {}); }

 private:
  Bytes m_bytes;
};

template <WireNumber T> void WriteValue(ByteWriter& writer, T value) { writer.Append(&value, sizeof value); }
template <std::same_as<bool> T> void WriteValue(ByteWriter& writer, T value) { WriteValue(writer, uint8_t(value)); }
template <class E>
requires std::is_enum_v<E>
void WriteValue(ByteWriter& writer, E value) { WriteValue(writer, typename EnumWire<E>::Type(value)); }

/// Throws for a text that is too long.
void WriteValue(ByteWriter& writer, std::string_view text);
void WriteValue(ByteWriter& writer, std::span<const uint8_t> bytes);
inline void WriteValue(ByteWriter& writer, const std::string& text) { WriteValue(writer, std::string_view(text)); }
inline void WriteValue(ByteWriter& writer, const Bytes& bytes) { WriteValue(writer, std::span<const uint8_t>(bytes)); }
inline void WriteValue(ByteWriter& writer, const std::optional<std::string>& text) {
  text ? WriteValue(writer, *text) : WriteValue(writer, uint16_t(0));
}
inline void WriteValue(ByteWriter& writer, const std::optional<Bytes>& bytes) {
  bytes ? WriteValue(writer, *bytes) : WriteValue(writer, uint32_t(0));
}

inline void WriteValue(ByteWriter& writer, const Vec2& v) { writer.Write(v.x, v.y); }
inline void WriteValue(ByteWriter& writer, const Vec3& v) { writer.Write(v.x, v.y, v.z); }
inline void WriteValue(ByteWriter& writer, const Quat& q) { writer.Write(q.x, q.y, q.z, q.w); }
