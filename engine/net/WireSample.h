/*
 * Gives a value random contents by asking what its type can do. A described record passes through
 * Describe to SampleFilling, which calls FillSample again for its members, down to plain numbers.
 * One source serves the whole descent, so a value's contents depend on what was drawn before it.
 */
#pragma once
// Fills records with random values, for tests and for fuzzing.
#include <random>

#include "engine/net/Wire.h"

using SampleSource = std::minstd_rand;  // gives the same numbers everywhere

// Needed before SampleFilling: for a type such as int, a later declaration would not be found.
template <class T> void FillSample(T& value, SampleSource& source);

template <class T> struct SampleFilling : Visitor<SampleFilling<T>> {
  T& record;
  SampleSource& source;
  SampleFilling(T& r, SampleSource& s) : record(r), source(s) {}
  template <class M> void Field(const char*, M member) { FillSample(record.*member, source); }
  // Takes one of the two ends, both of which CheckRange accepts: 1 to 30 gives 1 or 30.
  template <class M, class L> void Ranged(const char*, M member, L lowest, L highest) {
    record.*member = std::decay_t<decltype(record.*member)>(source() % 2 ? lowest : highest);
  }
};

template <class T> void FillSample(T& value, SampleSource& source) {
  auto below = [&](size_t limit) { return size_t(source() % limit); };
  if constexpr (Described<T>) {
    SampleFilling<T> filling(value, source);
    T::Describe(filling);
  } else if constexpr (std::is_same_v<T, std::string> || std::is_same_v<T, Bytes>) {
    value.assign(below(12), 'a' + char(below(26)));
  } else if constexpr (requires { typename T::mapped_type; }) {
    // Adds at most 3 entries. The pair is built with a key that isn't const, so that it can be
    // filled.
    for (size_t count = below(4); count--;) {
      std::pair<typename T::key_type, typename T::mapped_type> entry;
      FillSample(entry.first, source);
      FillSample(entry.second, source);
      value.insert(std::move(entry));
    }
  } else if constexpr (requires { value.emplace_back(); }) {
    for (size_t count = below(4); count--;) FillSample(value.emplace_back(), source);
  } else if constexpr (requires { value.emplace(); }) {
    if (below(3)) FillSample(value.emplace(), source);
  } else if constexpr (NamedEnum<T>) {
    // The null pointer only picks the overload. Reading refuses numbers without a name, so a named
    // one is chosen.
    auto& names = EnumNames(static_cast<const T*>(nullptr));
    value = names[below(std::size(names))].value;
  } else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    value = T(below(200));
  }
}
