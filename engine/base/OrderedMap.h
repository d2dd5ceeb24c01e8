#pragma once
#include <cstddef>
#include <initializer_list>
#include <list>
#include <map>
#include <utility>

/// A map that remembers in which order its entries were added. Pointers to an entry stay valid until it is erased.
template <class K, class V> class OrderedMap {
 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<const K, V>;
  using iterator = typename std::list<value_type>::iterator;
  using const_iterator = typename std::list<value_type>::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (auto& [key, value] : entries) try_emplace(key, value);
  }
  OrderedMap(const OrderedMap& other) {
    for (auto& [key, value] : other) try_emplace(key, value);
  }
  OrderedMap(OrderedMap&& other) noexcept { swap(other); }
  OrderedMap& operator=(OrderedMap other) noexcept {
    swap(other);
    return *this;
  }
  void swap(OrderedMap& other) noexcept {
    m_entries.swap(other.m_entries);
    m_places.swap(other.m_places);
  }

  iterator begin() { return m_entries.begin(); }
  iterator end() { return m_entries.end(); }
  const_iterator begin() const { return m_entries.begin(); }
  const_iterator end() const { return m_entries.end(); }
  size_t size() const { return m_entries.size(); }
  bool empty() const { return m_entries.empty(); }
  const value_type& back() const { return m_entries.back(); }

  /// Also finds texts by a std::string_view.
  template <class Q> iterator find(const Q& key) {
    auto place = m_places.find(key);
    return place == m_places.end() ? end() : place->second;
  }
  template <class Q> const_iterator find(const Q& key) const {
    auto place = m_places.find(key);
    return place == m_places.end() ? end() : const_iterator(place->second);
  }
  template <class Q> bool contains(const Q& key) const { return m_places.contains(key); }
  V& operator[](const K& key) { return try_emplace(key).first->second; }

  template <class... A> std::pair<iterator, bool> try_emplace(const K& key, A&&... value) {
    if (auto known = m_places.find(key); known != m_places.end()) return {known->second, false};
    m_entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key),
                           std::forward_as_tuple(std::forward<A>(value)...));
    iterator added = std::prev(m_entries.end());
    m_places.emplace(key, added);
    return {added, true};
  }
  /// An entry that is there already keeps its place.
  void insert_or_assign(const K& key, V value) { (*this)[key] = std::move(value); }
  iterator erase(const_iterator entry) {
    m_places.erase(entry->first);
    return m_entries.erase(entry);
  }
  template <class Q> size_t erase(const Q& key) requires(!std::is_convertible_v<const Q&, const_iterator>) {
    auto place = m_places.find(key);
    if (place == m_places.end()) return 0;
    m_entries.erase(place->second);
    m_places.erase(place);
    return 1;
  }
  void clear() {
    m_places.clear();
    m_entries.clear();
  }
  bool operator==(const OrderedMap& other) const { return m_entries == other.m_entries; }

 private:
  std::list<value_type> m_entries;
  std::map<K, iterator, std::less<>> m_places;
};
