#pragma once
// Writes records as JSON. To write another type, add a function beside it:
//   Json WriteValue(const JsonChoices& choices, const Money& in);
#include <array>
#include <memory>
#include <optional>
#include <stdexcept>

#include "engine/base/Describe.h"
#include "engine/base/JsonTypes.h"

/// Writes the members in the order of their description, beginning with those of base classes.
template <class T> Json WriteJson(const T& in, const JsonChoices& choices = {}) { return WriteValue(choices, in); }

template <class T>
requires std::constructible_from<Json, const T&> Json WriteValue(const JsonChoices&, const T& in) { return Json(in); }

template <class E>
requires std::is_enum_v<E> Json WriteValue(const JsonChoices& choices, E in) {
  if constexpr (NamedEnum<E>)
    if (choices.enumNames && !NameOf(in).empty()) return NameOf(in);
  return std::underlying_type_t<E>(in);
}

template <class T> Json WriteValue(const JsonChoices& choices, const std::optional<T>& in) {
  if (!in) return nullptr;
  return WriteValue(choices, *in);
}

template <class L> Json WriteItems(const JsonChoices& choices, const L& in) {
  Json::Items items;
  items.reserve(in.size());
  for (const auto& item : in) items.push_back(WriteValue(choices, typename L::value_type(item)));
  return items;
}
template <class T> Json WriteValue(const JsonChoices& choices, const std::vector<T>& in) { return WriteItems(choices, in); }
template <class T, size_t N> Json WriteValue(const JsonChoices& choices, const std::array<T, N>& in) {
  return WriteItems(choices, in);
}

/// Enumerations as keys are always written by name.
template <class M>
requires requires { typename M::mapped_type; }
Json WriteValue(const JsonChoices& choices, const M& in) {
  JsonChoices keys;
  keys.enumNames = true;
  Json::Members members;
  for (const auto& [key, value] : in) members.push_back({WriteValue(keys, key).AsText(), WriteValue(choices, value)});
  return members;
}

template <Described T> Json WriteFields(const JsonChoices& choices, const T& in, const std::string* type) {
  Json::Members members;
  if (type) members.push_back({"$type", *type});
  EachField<T>([&](const char* name, auto field) {
    Json value = WriteValue(choices, in.*field);
    if (!choices.leaveNullsOut || !value.IsNull()) members.push_back({name, std::move(value)});
  });
  return members;
}

template <Described T> Json WriteValue(const JsonChoices& choices, const T& in) {
  const JsonTypes::Entry* type = choices.typeOnAll && choices.types ? choices.types->Find(typeid(T), typeid(T)) : nullptr;
  return WriteFields(choices, in, type ? &type->name : nullptr);
}

template <class P> Json WritePointer(const JsonChoices& choices, const P& in) {
  using Base = typename P::element_type;
  if (!in) return nullptr;
  if (typeid(*in) == typeid(Base)) return WriteValue(choices, *in);
  const JsonTypes::Entry* type = choices.types ? choices.types->Find(typeid(*in), typeid(Base)) : nullptr;
  if (!type) throw std::logic_error(std::string("no \"$type\" is listed for ") + typeid(*in).name());
  return type->write(choices, in.get());
}
template <Described T> Json WriteValue(const JsonChoices& choices, const std::unique_ptr<T>& in) {
  return WritePointer(choices, in);
}
template <Described T> Json WriteValue(const JsonChoices& choices, const std::shared_ptr<T>& in) {
  return WritePointer(choices, in);
}
