#pragma once
// How some types are written in the JSON of content: points, rotations, colours, flags and addresses are texts, as in templates.
#include "engine/assets/Asset.h"
#include "engine/base/FromText.h"
#include "engine/base/Json.h"

/// Several values of an enumeration whose values are bits. As a text it lists their names: "HAT HAIR".
template <NamedEnum E> struct Flags {
  uint32_t bits = 0;
  Flags() = default;
  Flags(E value) : bits(uint32_t(value)) {}
  Flags operator|(Flags other) const { return FromBits(bits | other.bits); }
  /// Whether the two have at least one value in common.
  bool HasAny(Flags other) const { return (bits & other.bits) != 0; }
  bool operator==(const Flags&) const = default;
  static Flags FromBits(uint32_t bits) {
    Flags flags;
    flags.bits = bits;
    return flags;
  }
};

template <NamedEnum E> std::string FromText(std::string_view text, Flags<E>& out) {
  Flags<E> flags;
  for (std::string_view name : Split(text, ' ')) {
    E value{};
    std::string wrong = name.empty() ? "" : FromText(name, value);
    if (!wrong.empty()) return wrong;
    flags = flags | value;
  }
  out = flags;
  return {};
}

template <class T>
inline constexpr bool isTextValue = std::is_same_v<T, Vec3> || std::is_same_v<T, Quat> || std::is_same_v<T, Colour>;
template <class T> inline constexpr bool isTextValue<AssetRef<T>> = true;
template <class E> inline constexpr bool isTextValue<Flags<E>> = true;

template <class T>
requires isTextValue<T>
void ReadValue(JsonReader& reader, const Json& json, T& out) {
  if (!json.IsText()) return reader.Expected("a text", json);
  std::string wrong = FromText(*json.text(), out);
  if (!wrong.empty()) reader.Wrong(wrong);
}
