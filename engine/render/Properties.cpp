#include "engine/render/Properties.h"

#include <map>

#include "engine/base/FromText.h"

namespace {
struct Names {
  std::map<std::string, PropertyId, std::less<>> ids;
  std::vector<const std::string*> names;
};
Names& KnownNames() {
  static Names names;
  return names;
}
}  // namespace

PropertyId PropertyIdOf(std::string_view name) {
  Names& known = KnownNames();
  auto place = known.ids.find(name);
  if (place == known.ids.end()) {
    place = known.ids.emplace(name, PropertyId(known.names.size())).first;
    known.names.push_back(&place->first);
  }
  return place->second;
}

const std::string& PropertyName(PropertyId id) { return *KnownNames().names[id]; }

std::string FromText(std::string_view text, PropertyValue& out) {
  if (Colour colour; FromText(text, colour).empty()) {
    out = colour;
    return {};
  }
  std::vector<std::string_view> parts = Split(text, ',');
  if (parts.size() > 4) return "too many numbers: " + std::string(text);
  Vec4 numbers(0);
  for (size_t i = 0; i < parts.size(); i++)
    if (std::string mistake = FromText(parts[i], numbers[int(i)]); !mistake.empty()) return mistake;
  out = numbers;
  return {};
}

void Properties::Set(PropertyId id, PropertyValue value) {
  for (Entry& entry : m_entries)
    if (entry.id == id) {
      entry.value = std::move(value);
      return;
    }
  m_entries.push_back({id, std::move(value)});
}

const PropertyValue* Properties::Find(PropertyId id) const {
  for (const Entry& entry : m_entries)
    if (entry.id == id) return &entry.value;
  return nullptr;
}

Properties& GlobalProperties() {
  static Properties properties;
  return properties;
}
