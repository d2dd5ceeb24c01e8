#include "engine/base/JsonRead.h"

const JsonTypes::Entry* JsonTypes::Find(std::string_view name, std::type_index place) const {
  const Entry* other = nullptr;
  for (const Entry& entry : m_entries) {
    if (entry.place != place) continue;
    if (entry.name == name) return &entry;
    if (entry.name == anyOther) other = &entry;
  }
  return other;
}

const JsonTypes::Entry* JsonTypes::Find(std::type_index type, std::type_index place) const {
  for (const Entry& entry : m_entries)
    if (entry.place == place && entry.type == type) return &entry;
  return nullptr;
}

const JsonTypes::Entry* JsonReader::TypeOf(const Json& object, std::type_index place) {
  std::string name = object["$type"].AsText();
  const JsonTypes::Entry* type = choices.types->Find(name, place);
  if (!type) Wrong("the class \"" + name + "\" isn't allowed here");
  return type;
}

void JsonReader::Expected(std::string_view what, const Json& found) {
  Wrong("expected " + std::string(what) + ", found " + std::string(found.KindName()));
}

void JsonReader::Wrong(std::string_view what) {
  std::string finding;
  for (auto& [name, index] : m_path) {
    if (name.data() == nullptr) {
      finding += "[" + std::to_string(index) + "]";
    } else {
      if (!finding.empty()) finding += ".";
      finding += name;
    }
  }
  if (!finding.empty()) finding += ": ";
  findings.Add(finding.append(what));
}

const JsonMember* MemberSearch::Find(std::string_view name) {
  if (m_exact == m_members.size()) return nullptr;  // all members have been found under other names
  for (size_t left = m_members.size(); left > 0; left--) {
    if (m_next >= m_members.size()) m_next = 0;
    const JsonMember& member = m_members[m_next++];
    if (member.name != name) continue;
    m_exact++;
    return &member;
  }
  for (const JsonMember& member : m_members)
    if (member.name.size() == name.size() && Iequals(member.name, name)) return &member;
  return nullptr;
}

namespace {
template <class T, class V> void Store(JsonReader& reader, const Json& json, std::string_view expected, V value, T& out) {
  if (value)
    out = T(*value);
  else
    reader.Expected(expected, json);
}
}  // namespace

void ReadValue(JsonReader& reader, const Json& json, bool& out) { Store(reader, json, "yes or no", json.AsBool(), out); }
void ReadValue(JsonReader& reader, const Json& json, double& out) { Store(reader, json, "a number", json.AsNumber(), out); }
void ReadValue(JsonReader& reader, const Json& json, float& out) { Store(reader, json, "a number", json.AsNumber(), out); }
void ReadValue(JsonReader& reader, const Json& json, int64_t& out) { Store(reader, json, "a whole number", json.AsWhole(), out); }
void ReadValue(JsonReader& reader, const Json& json, uint64_t& out) {
  Store(reader, json, "a whole number from 0 on", json.AsUnsigned(), out);
}
void ReadValue(JsonReader& reader, const Json& json, std::string& out) {
  if (json.IsList() || json.IsObject()) return reader.Expected("a text", json);
  out = json.AsText();
}
