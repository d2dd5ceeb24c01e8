#pragma once
// Lets records be sent: their fields are written in the order of their description, beginning with those of base classes. To send
// a type in another way, write two functions beside it: void WriteValue(ByteWriter&, const Money&); void ReadValue(ByteReader&,
// Money&);
#include <array>

#include "engine/net/ByteReader.h"

/// A field that must lie between two values, or the record can be neither sent nor received. It stands beside FIELDS(…).
#define RANGED(member, lowest, highest)                                          \
  if constexpr (requires { v.Ranged(#member, &Self::member, lowest, highest); }) \
    v.Ranged(#member, &Self::member, lowest, highest);                           \
  else                                                                           \
    v.Field(#member, &Self::member);

/// A field that must not appear in the log.
#define SECRET(member)                                          \
  if constexpr (requires { v.Secret(#member, &Self::member); }) \
    v.Secret(#member, &Self::member);                           \
  else                                                          \
    v.Field(#member, &Self::member);

template <class T, class L> void CheckRange(const char* name, const T& value, const L& lowest, const L& highest) {
  if (!(value >= lowest && value <= highest)) throw WireFailure(std::string(name) + " is out of its range");
}

/// Writes the number of items in 32 bits, and then the items.
template <class T> void WriteValue(ByteWriter& writer, const std::vector<T>& list) {
  writer.Write(uint32_t(list.size()));
  for (const T& item : list) writer.Write(item);
}
template <class T> void ReadValue(ByteReader& reader, std::vector<T>& out) {
  auto count = reader.Read<uint32_t>();
  if (count > reader.left()) throw WireFailure("a list of " + std::to_string(count) + " items is longer than its message");
  out.clear();
  for (uint32_t i = 0; i < count; i++) out.push_back(reader.Read<T>());
}
template <class T, size_t N> void WriteValue(ByteWriter& writer, const std::array<T, N>& list) {
  for (const T& item : list) writer.Write(item);
}
template <class T, size_t N> void ReadValue(ByteReader& reader, std::array<T, N>& out) {
  for (T& item : out) reader.Read(item);
}

/// Writes whether there is a record, and then its fields.
template <class T> void WriteValue(ByteWriter& writer, const std::optional<T>& value) {
  writer.Write(value.has_value());
  if (value) writer.Write(*value);
}
template <class T> void ReadValue(ByteReader& reader, std::optional<T>& out) {
  if (reader.Read<bool>())
    reader.Read(out.emplace());
  else
    out.reset();
}

template <class T> struct WireWriting : Visitor<WireWriting<T>> {
  ByteWriter& writer;
  const T& record;
  WireWriting(ByteWriter& w, const T& r) : writer(w), record(r) {}
  template <class M> void Field(const char*, M member) { writer.Write(record.*member); }
  template <class M> void Secret(const char*, M member) { writer.Write(record.*member); }
  template <class M, class L> void Ranged(const char* name, M member, L lowest, L highest) {
    CheckRange<std::decay_t<decltype(record.*member)>>(name, record.*member, lowest, highest);
    writer.Write(record.*member);
  }
};
template <Described T> void WriteValue(ByteWriter& writer, const T& record) {
  WireWriting<T> writing(writer, record);
  T::Describe(writing);
}

template <class T> struct WireReading : Visitor<WireReading<T>> {
  ByteReader& reader;
  T& record;
  WireReading(ByteReader& r, T& out) : reader(r), record(out) {}
  template <class M> void Field(const char*, M member) { reader.Read(record.*member); }
  template <class M> void Secret(const char*, M member) { reader.Read(record.*member); }
  template <class M, class L> void Ranged(const char* name, M member, L lowest, L highest) {
    reader.Read(record.*member);
    CheckRange<std::decay_t<decltype(record.*member)>>(name, record.*member, lowest, highest);
  }
};
template <Described T> void ReadValue(ByteReader& reader, T& out) {
  WireReading<T> reading(reader, out);
  T::Describe(reading);
}

/// Writes values into bytes, which some calls have as an argument.
template <class... T> Bytes ToBytes(const T&... values) {
  ByteWriter writer;
  writer.Write(values...);
  return writer.Take();
}
template <class T> T FromBytes(std::span<const uint8_t> bytes) { return ByteReader(bytes).Read<T>(); }
