#pragma once
#include <cstdint>
#include <string_view>

#include "engine/base/Text.h"

/// Hashes UTF-16 units up to the first 0. Peers compute the same, so the result must never change.
template <class Units> constexpr int32_t HashUnits(const Units& units) {
  uint32_t lanes[2] = {5381, 5381};
  for (size_t i = 0; i < units.size() && units[i] != 0; i++) lanes[i % 2] = lanes[i % 2] * 33 ^ uint32_t(uint16_t(units[i]));
  return int32_t(lanes[0] + lanes[1] * 1566083941u);
}

/// Gives the id of the buff with this name. Battle messages use it, too.
constexpr int32_t NameHash(std::string_view name) {
  for (char c : name)
    if (c & 0x80) return HashUnits(ToUtf16(name));
  return HashUnits(name);
}
