#pragma once
// Reads records from JSON. To read another type, write a function beside it:
//   void ReadValue(JsonReader& reader, const Json& json, Money& out);
#include <array>
#include <limits>
#include <memory>
#include <optional>

#include "engine/base/Describe.h"
#include "engine/base/Findings.h"
#include "engine/base/JsonTypes.h"
#include "engine/base/Text.h"

/// Knows which part of the JSON is being read, so that findings can name it.
class JsonReader {
 public:
  explicit JsonReader(const JsonChoices& choices) : choices(choices) {}
  const JsonChoices& choices;
  Findings findings;

  /// If the JSON is null, `out` stays as it is.
  template <class T> void Read(const Json& json, T& out);
  template <class T> void ReadMember(std::string_view name, const Json& json, T& out) { ReadAt({name, 0}, json, out); }
  template <class T> void ReadItem(size_t index, const Json& json, T& out) { ReadAt({{}, index}, json, out); }
  void Expected(std::string_view what, const Json& found);
  void Wrong(std::string_view what);
  /// Finds the class that an object's "$type" names. A class that isn't allowed here is a finding.
  const JsonTypes::Entry* TypeOf(const Json& object, std::type_index place);
  bool NamesType(const Json& object) const { return choices.types && object.Has("$type"); }

 private:
  struct Step {
    std::string_view name;  // empty in a list, where `index` counts
    size_t index;
  };
  template <class T> void ReadAt(Step step, const Json& json, T& out) {
    m_path.push_back(step);
    Read(json, out);
    m_path.pop_back();
  }
  std::vector<Step> m_path;
};

/// Finds the members of a JSON object by their exact names, or else ignoring case. This is fast if they are asked for in their
/// order.
class MemberSearch {
 public:
  explicit MemberSearch(const Json::Members& members) : m_members(members) {}
  const JsonMember* Find(std::string_view name);

 private:
  const Json::Members& m_members;
  size_t m_next = 0;
  size_t m_exact = 0;  // how many members were found by their exact name
};

/// Reads a record, and gives what was wrong. Members are found by their exact names, or else ignoring case. Members that are
/// missing, null or wrong stay as they are in `out`, and unknown ones are ignored.
template <class T> Findings ReadJson(const Json& json, T& out, const JsonChoices& choices = {}) {
  JsonReader reader(choices);
  reader.Read(json, out);
  return std::move(reader.findings);
}
template <std::convertible_to<std::string_view> S, class T>
Findings ReadJson(const S& text, T& out, const JsonChoices& choices = {}) {
  ParsedJson parsed = ParseJson(text);
  if (parsed) return ReadJson(parsed.json, out, choices);
  Findings findings;
  findings.Add(std::move(parsed.failure));
  return findings;
}

void ReadValue(JsonReader& reader, const Json& json, bool& out);
void ReadValue(JsonReader& reader, const Json& json, double& out);
void ReadValue(JsonReader& reader, const Json& json, float& out);
void ReadValue(JsonReader& reader, const Json& json, int64_t& out);
void ReadValue(JsonReader& reader, const Json& json, uint64_t& out);
void ReadValue(JsonReader& reader, const Json& json, std::string& out);
inline void ReadValue(JsonReader&, const Json& json, Json& out) { out = json; }

template <std::integral T> void ReadValue(JsonReader& reader, const Json& json, T& out) {
  int64_t whole = int64_t(out);
  ReadValue(reader, json, whole);
  if (std::in_range<T>(whole))
    out = T(whole);
  else
    reader.Wrong("the number is out of range");
}

/// Reads an enumeration's value by its name, ignoring case, or by its number, even one that has no name.
template <class E>
requires std::is_enum_v<E>
void ReadValue(JsonReader& reader, const Json& json, E& out) {
  if constexpr (NamedEnum<E>)
    if (json.IsText())
      for (auto& entry : EnumNames(static_cast<const E*>(nullptr)))
        if (Iequals(entry.name, *json.text())) {
          out = entry.value;
          return;
        }
  auto number = std::underlying_type_t<E>(out);
  ReadValue(reader, json, number);
  out = E(number);
}

template <class T> void ReadValue(JsonReader& reader, const Json& json, std::optional<T>& out) {
  T value = out ? std::move(*out) : T();
  size_t before = reader.findings.Count();
  reader.Read(json, value);
  if (out || reader.findings.Count() == before) out = std::move(value);
}

/// Reads a list. A wrong item is replaced by a new one with default values, so that all others keep their places. Only pointers
/// that would be null are left out, as nobody expects them.
template <class T> void ReadValue(JsonReader& reader, const Json& json, std::vector<T>& out) {
  if (!json.IsList()) return reader.Expected("a list", json);
  out.clear();
  out.reserve(json.items().size());
  for (const Json& item : json.items()) {
    T value{};
    reader.ReadItem(out.size(), item, value);
    out.push_back(std::move(value));
  }
  if constexpr (requires { typename T::element_type; }) std::erase(out, nullptr);
}

template <class T, size_t N> void ReadValue(JsonReader& reader, const Json& json, std::array<T, N>& out) {
  if (!json.IsList()) return reader.Expected("a list", json);
  if (json.items().size() > N) reader.Wrong("more than " + std::to_string(N) + " items");
  for (size_t i = 0; i < std::min(N, json.items().size()); i++) reader.ReadItem(i, json.items()[i], out[i]);
}

template <class M>
concept MapLike = requires(M map, typename M::key_type key, typename M::mapped_type value) {
  map[key] = std::move(value);
};

/// Reads a map. Entries with a wrong key or value are left out, but of a record all members stay that could be read.
template <MapLike M> void ReadValue(JsonReader& reader, const Json& json, M& out) {
  if (!json.IsObject()) return reader.Expected("an object", json);
  out.clear();
  for (auto& [name, json] : json.members()) {
    if (name == "$type") continue;  // this is no entry: some writers add the map's class
    typename M::key_type key{};
    size_t before = reader.findings.Count();
    reader.ReadMember(name, Json(name), key);
    if (reader.findings.Count() != before) continue;
    typename M::mapped_type value{};
    reader.ReadMember(name, json, value);
    if (reader.findings.Count() == before || Described<typename M::mapped_type>) out[key] = std::move(value);
  }
}

template <Described T> void ReadFields(JsonReader& reader, const Json& json, T& out) {
  MemberSearch members(json.members());
  EachField<T>([&](const char* name, auto field) {
    if (const JsonMember* member = members.Find(name)) reader.ReadMember(member->name, member->value, out.*field);
  });
}

template <Described T> void ReadValue(JsonReader& reader, const Json& json, T& out) {
  if (!json.IsObject()) return reader.Expected("an object", json);
  if (reader.NamesType(json)) {
    const JsonTypes::Entry* type = reader.TypeOf(json, typeid(T));
    if (!type) return;
    if (type->type != typeid(T)) return reader.Wrong("another class belongs here than " + type->name);
  }
  ReadFields(reader, json, out);
}

/// Makes an object of the class that "$type" names, or else of the pointer's own class.
template <class P> void ReadPointer(JsonReader& reader, const Json& json, P& out) {
  using Base = typename P::element_type;
  if (!json.IsObject()) return reader.Expected("an object", json);
  if (reader.NamesType(json)) {
    const JsonTypes::Entry* type = reader.TypeOf(json, typeid(Base));
    if (!type) return;
    out = P(static_cast<Base*>(type->make()));
    return type->read(reader, json, out.get());
  }
  if constexpr (std::is_default_constructible_v<Base>) {
    out = P(new Base());
    ReadFields(reader, json, *out);
  } else {
    reader.Wrong("\"$type\" is missing");
  }
}
template <Described T> void ReadValue(JsonReader& reader, const Json& json, std::unique_ptr<T>& out) {
  ReadPointer(reader, json, out);
}
template <Described T> void ReadValue(JsonReader& reader, const Json& json, std::shared_ptr<T>& out) {
  ReadPointer(reader, json, out);
}

template <class T> void JsonReader::Read(const Json& json, T& out) {
  if (!json.IsNull()) ReadValue(*this, json, out);
}
