#pragma once
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/JsonValue.h"

class JsonReader;
class JsonTypes;

/// How JSON is written and read. By default nulls are written, enumerations are numbers, and "$type" means nothing.
struct JsonChoices {
  bool leaveNullsOut = false;
  bool enumNames = false;
  const JsonTypes* types = nullptr;  // the classes that "$type" may name; an object of any other can't be read
  bool typeOnAll = false;            // writes "$type" even where the class is clear without it
};

/// The classes that "$type" may name. A pointer to Base can hold each class that was added for Base.
///
///   static const JsonTypes types = JsonTypes().Add<Shop>("Shop").Add<Element, BigItem>("BigItem");
class JsonTypes {
 public:
  /// Add a class with this name to use it for all unknown names.
  static constexpr std::string_view anyOther = "*";

  struct Entry {
    std::string name;
    std::type_index place;
    std::type_index type;
    void* (*make)();  // gives a Base*
    void (*read)(JsonReader&, const Json&, void* base);
    Json (*write)(const JsonChoices&, const void* base);
  };
  template <class Base, class T = Base> JsonTypes& Add(std::string_view name);
  const Entry* Find(std::string_view name, std::type_index place) const;
  const Entry* Find(std::type_index type, std::type_index place) const;

 private:
  std::vector<Entry> m_entries;
};
