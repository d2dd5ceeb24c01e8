#pragma once
// Writes and reads the records of the social server: their members in order. The game's other records (ByteWriter) differ: here
// enumerations have 8 bits, a text's length is written in groups of 7 bits, and the length of bytes has 32 bits.
#include "engine/net/ByteReader.h"
#include "game/records/social/Friend.h"

class SocialWriter {
 public:
  template <class T> void Write(const T& value) {
    if constexpr (Described<T>)
      EachField<T>([&](const char*, auto field) { Write(value.*field); });
    else if constexpr (std::is_enum_v<T>)
      m_writer.Write(uint8_t(value));
    else
      m_writer.Write(value);
  }
  void Write(const std::string& text);
  void Write(const Bytes& bytes);
  /// Leaves out which of the two has asked the other.
  void Write(const Friend& person) {
    Write(person.PlayerId);
    Write(person.DisplayName);
    Write(person.PresenceState);
  }
  Bytes Take() { return m_writer.Take(); }

 private:
  ByteWriter m_writer;
};

/// Throws WireFailure for what can't be read. If an enumeration with names doesn't know a number, it counts as 0.
class SocialReader {
 public:
  explicit SocialReader(std::span<const uint8_t> bytes) : m_reader(bytes) {}

  template <class T> void Read(T& out) {
    if constexpr (Described<T>)
      EachField<T>([&](const char*, auto field) { Read(out.*field); });
    else if constexpr (std::is_enum_v<T>)
      ReadEnum(out);
    else
      m_reader.Read(out);
  }
  void Read(std::string& text);
  void Read(Bytes& bytes);
  void Read(Friend& person) {
    Read(person.PlayerId);
    Read(person.DisplayName);
    Read(person.PresenceState);
  }
  template <class T> T Read() {
    T value{};
    Read(value);
    return value;
  }

 private:
  template <class E> void ReadEnum(E& out) {
    out = E(m_reader.Read<uint8_t>());
    if constexpr (NamedEnum<E>)
      if (NameOf(out).empty()) out = E(0);
  }
  ByteReader m_reader;
};
