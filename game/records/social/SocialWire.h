#pragma once
// The form in which the social server's records travel: their fields in order. It differs from the game's other wire form:
// enumerations take 8 bits, a text has its length before it in groups of 7 bits, bytes have theirs in 32 bits.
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
  /// Who of the two asked isn't told.
  void Write(const Friend& person) {
    Write(person.PlayerId);
    Write(person.DisplayName);
    Write(person.PresenceState);
  }
  Bytes Take() { return m_writer.Take(); }

 private:
  ByteWriter m_writer;
};

/// Throws WireFailure for what doesn't fit. A number that an enumeration with names doesn't know counts as 0.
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
