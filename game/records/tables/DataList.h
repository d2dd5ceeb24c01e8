#pragma once
#include <memory>
#include <type_traits>
#include <unordered_map>
#include <vector>

/// Definitions in the order of their table, which can be found by their ID(). They never change, so copies of the list share
/// them.
template <class T> class DataList {
 public:
  using Key = std::remove_cvref_t<decltype(std::declval<const T&>().ID())>;

  DataList() : DataList(std::vector<T>()) {}
  /// If several records have the same ID, the first one is found.
  explicit DataList(std::vector<T> records) {
    auto data = std::make_shared<Data>();
    data->records = std::move(records);
    data->places.reserve(data->records.size());
    for (size_t i = 0; i < data->records.size(); i++) data->places.try_emplace(data->records[i].ID(), i);
    m_data = std::move(data);
  }

  /// Null for an unknown ID. The pointer is valid as long as there is a copy of this list.
  const T* operator[](const Key& id) const {
    auto place = m_data->places.find(id);
    return place == m_data->places.end() ? nullptr : &m_data->records[place->second];
  }
  /// Like [], for those who may keep the definition longer than the list.
  std::shared_ptr<const T> Share(const Key& id) const { return std::shared_ptr<const T>(m_data, (*this)[id]); }

  int Count() const { return int(m_data->records.size()); }
  const std::vector<T>& AsList() const { return m_data->records; }
  auto begin() const { return AsList().begin(); }
  auto end() const { return AsList().end(); }

 private:
  struct Data {
    std::vector<T> records;
    std::unordered_map<Key, size_t> places;
  };
  std::shared_ptr<const Data> m_data;
};
