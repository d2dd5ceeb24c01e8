#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

/// A number for each name that a shader's values are known by; the same for the whole run.
using PropertyId = uint32_t;
PropertyId PropertyIdOf(std::string_view name);
const std::string& PropertyName(PropertyId id);

/// Numbers of any kind (a whole number, a colour, a vector, …) or a texture.
struct PropertyValue {
  Vec4 number{0, 0, 0, 0};
  Asset<Texture> texture;

  PropertyValue() = default;
  PropertyValue(float value) : number(value, 0, 0, 0) {}
  PropertyValue(int value) : number(float(value), 0, 0, 0) {}
  PropertyValue(Vec2 value) : number(value, 0, 0) {}
  PropertyValue(Vec3 value) : number(value, 0) {}
  PropertyValue(Vec4 value) : number(value) {}
  PropertyValue(Colour value) : number(value.r, value.g, value.b, value.a) {}
  PropertyValue(Asset<Texture> value) : texture(std::move(value)) {}
};

/// A colour, or one to four numbers.
std::string FromText(std::string_view text, PropertyValue& out);

/// Values for shaders, by name. A material has some, each renderer may have its own above them.
class Properties {
 public:
  void Set(PropertyId id, PropertyValue value);
  void Set(std::string_view name, PropertyValue value) { Set(PropertyIdOf(name), std::move(value)); }
  const PropertyValue* Find(PropertyId id) const;
  const PropertyValue* Find(std::string_view name) const { return Find(PropertyIdOf(name)); }
  void Clear() { m_entries.clear(); }
  bool IsEmpty() const { return m_entries.empty(); }

 private:
  struct Entry {
    PropertyId id;
    PropertyValue value;
  };
  std::vector<Entry> m_entries;  // few: a look through all is the fastest
};

/// For all shaders that know the name and whose material doesn't say otherwise.
Properties& GlobalProperties();
