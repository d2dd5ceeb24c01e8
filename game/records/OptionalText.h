#pragma once
#include "engine/base/Json.h"
#include "engine/net/ByteReader.h"

/// A text that may be absent. Peers and stored data distinguish that from an empty text, but it reads as one.
class OptionalText {
 public:
  OptionalText() = default;
  OptionalText(std::string text) : m_text(std::move(text)), m_present(true) {}
  OptionalText(std::string_view text) : OptionalText(std::string(text)) {}
  OptionalText(const char* text) : OptionalText(std::string(text)) {}

  bool IsPresent() const { return m_present; }
  bool empty() const { return m_text.empty(); }
  const std::string& text() const { return m_text; }
  operator const std::string&() const { return m_text; }
  operator std::string_view() const { return m_text; }

  /// An absent text only equals another absent one, not an empty text.
  bool operator==(const OptionalText&) const = default;
  bool operator==(std::string_view other) const { return m_text == other; }
  bool operator==(const std::string& other) const { return m_text == other; }
  bool operator==(const char* other) const { return m_text == other; }

 private:
  std::string m_text;
  bool m_present = false;
};

inline void ReadValue(JsonReader& reader, const Json& json, OptionalText& out) {
  std::string text = out;
  size_t before = reader.findings.Count();
  ReadValue(reader, json, text);
  if (reader.findings.Count() == before) out = std::move(text);
}
inline Json WriteValue(const JsonChoices&, const OptionalText& in) { return in.IsPresent() ? Json(in.text()) : Json(); }

inline void ReadValue(ByteReader& reader, OptionalText& out) {
  auto text = reader.Read<std::optional<std::string>>();
  out = text ? OptionalText(std::move(*text)) : OptionalText();
}
inline void WriteValue(ByteWriter& writer, const OptionalText& in) {
  in.IsPresent() ? WriteValue(writer, in.text()) : WriteValue(writer, uint16_t(0));
}
