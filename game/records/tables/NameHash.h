#pragma once
#include <cstdint>
#include <string_view>

#include "engine/base/Text.h"

/// Works on 16-bit units, two lanes in turn; a zero unit ends it. Peers compute the same.
template <class Units> constexpr int32_t HashUnits(const Units& units) {
  uint32_t lanes[2] = {5381, 5381};
  for (size_t i = 0; i < units.size() && units[i] != 0; i++) lanes[i % 2] = lanes[i % 2] * 33 ^ uint32_t(uint16_t(units[i]));
  return int32_t(lanes[0] + lanes[1] * 1566083941u);
}

/// The id of the buff with that name: the key of the buff table, also in battle messages.
constexpr int32_t NameHash(std::string_view name) {
  for (char c : name)
    if (c & 0x80) return HashUnits(ToUtf16(name));
  return HashUnits(name);
}
