#pragma once
// JSON: any value (JsonValue.h), and described records in both directions.
//
//   Move move;
//   Findings wrong = ReadJson(text, move);       // or ReadJson(…).ThrowIfAny() for all or nothing
//   std::string text = WriteJson(move).Text();
#include "engine/base/JsonRead.h"
#include "engine/base/JsonWrite.h"

template <class Base, class T> JsonTypes& JsonTypes::Add(std::string_view name) {
  m_entries.push_back({std::string(name), typeid(Base), typeid(T), [] { return static_cast<void*>(static_cast<Base*>(new T())); },
                       [](JsonReader& reader, const Json& json, void* base) {
                         ReadFields(reader, json, static_cast<T&>(*static_cast<Base*>(base)));
                       },
                       [](const JsonChoices& choices, const void* base) {
                         const T& in = static_cast<const T&>(*static_cast<const Base*>(base));
                         return WriteFields(choices, in, &choices.types->Find(typeid(T), typeid(Base))->name);
                       }});
  return *this;
}
