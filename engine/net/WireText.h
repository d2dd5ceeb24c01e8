/*
 * Turns a value into one line of text. AppendText chooses the form by type and hands a described
 * record to WireTelling, which writes each field's name and calls AppendText for its value, so
 * that inner records get braces of their own. Lists and bytes are told by their size alone.
 */
#pragma once
// Writes a record for the log: "{level 3, name "Moss", payload 12 bytes}". Secrets are left out.
#include <fmt/core.h>

#include "engine/net/Wire.h"

template <class T> void AppendText(std::string& text, const T& value);

template <class T> struct WireTelling : Visitor<WireTelling<T>> {
  std::string& text;
  const T& record;
  const char* gap = "";
  WireTelling(std::string& out, const T& r) : text(out), record(r) {}
  void Name(const char* name) {
    // The first field gets the empty gap, and exchange leaves ", " for those after it.
    text += std::exchange(gap, ", ");
    text += name;
    text += ' ';
  }
  template <class M> void Field(const char* name, M member) {
    Name(name);
    AppendText(text, record.*member);
  }
  // The member isn't read at all, but its name still shows that the field exists.
  template <class M> void Secret(const char* name, M) {
    Name(name);
    text += "***";
  }
};

template <class T> inline constexpr bool isOptional = false;
template <class T> inline constexpr bool isOptional<std::optional<T>> = true;

// The order of the tests matters: a string has begin() too, and a named enumeration is also an
// enumeration, so the narrower test comes first.
template <class T> void AppendText(std::string& text, const T& value) {
  if constexpr (Described<T>) {
    text += '{';
    WireTelling<T> telling(text, value);
    T::Describe(telling);
    text += '}';
  } else if constexpr (std::is_same_v<T, Bytes>) {
    text += fmt::format("{} bytes", value.size());
  } else if constexpr (std::is_convertible_v<T, std::string_view>) {
    text += fmt::format("\"{}\"", std::string_view(value));
  } else if constexpr (isOptional<T>) {
    // The cast to void gives both branches the same type.
    value ? AppendText(text, *value) : void(text += "none");
  } else if constexpr (NamedEnum<T>) {
    text += NameOf(value);
  } else if constexpr (std::is_enum_v<T>) {
    text += std::to_string(int64_t(value));
  } else if constexpr (std::is_arithmetic_v<T>) {
    text += fmt::format("{}", value);
  } else if constexpr (std::is_same_v<T, Vec3>) {
    text += fmt::format("({} {} {})", value.x, value.y, value.z);
  } else if constexpr (requires { value.begin(); }) {
    text += fmt::format("{} items", value.size());
  } else {
    // For other types the value is written as if to be sent, just to learn its size.
    ByteWriter writer;
    writer.Write(value);
    text += fmt::format("{} bytes", writer.size());
  }
}

template <class T> std::string WireText(const T& value) {
  std::string text;
  AppendText(text, value);
  return text;
}
