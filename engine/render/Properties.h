#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Texture.h"

/// Stands for the name of a shader's property, as numbers are compared faster. It stays the same until the program ends.
using PropertyId = uint32_t;
PropertyId PropertyIdOf(std::string_view name);
const std::string& PropertyName(PropertyId id);

/// A number, a vector, a colour or a texture.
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

/// Reads a colour, or one to four numbers.
std::string FromText(std::string_view text, PropertyValue& out);

/// Values for shaders. Materials have them, and renderers can have some that count more than those of their material.
class Properties {
 public:
  void Set(PropertyId id, PropertyValue value);
  void Set(std::string_view name, PropertyValue value) { Set(PropertyIdOf(name), std::move(value)); }
  const PropertyValue* Find(PropertyId id) const;
  const PropertyValue* Find(std::string_view name) const { return Find(PropertyIdOf(name)); }

 private:
  struct Entry {
    PropertyId id;
    PropertyValue value;
  };
  std::vector<Entry> m_entries;  // there are so few that comparing all of them is fastest
};

/// Values for all materials that have none of their own.
Properties& GlobalProperties();
