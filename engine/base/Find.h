#pragma once
#include <algorithm>
#include <functional>
#include <type_traits>

/// Points to the first element of a list that equals the value, or whose member does. Null if there is none.
template <class List, class T, class Member = std::identity> auto* FindIn(List& list, const T& value, Member member = {}) {
  auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : &*found;
}

/// Points to what a map has for the key. Null if it has nothing.
template <class Map, class Key> auto* ValueIn(Map& map, const Key& key) {
  auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

/// Gives a copy of what a map has for the key, or else the fallback.
template <class Map, class Key, class T = typename Map::mapped_type>
T ValueOr(const Map& map, const Key& key, std::type_identity_t<T> fallback = {}) {
  auto found = map.find(key);
  return found == map.end() ? fallback : found->second;
}
