#pragma once
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/base/JsonValue.h"

class JsonReader;
class JsonTypes;

/// Choices for one call. By default nulls are written, enumerations are numbers, and "$type" is a member like others.
struct JsonChoices {
  bool leaveNullsOut = false;
  bool enumNames = false;
  const JsonTypes* types = nullptr;  // what "$type" may name; a name that isn't listed fails that object
  bool typeOnAll = false;            // write "$type" on every listed object, not only where it is needed
};

/// The classes that "$type" may name. A place declared as a pointer to Base holds any T that was added for Base.
///
///   static const JsonTypes types = JsonTypes().Add<Shop>("Shop").Add<Element, BigItem>("BigItem");
class JsonTypes {
 public:
  /// As a name: stands for every name that isn't listed.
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
