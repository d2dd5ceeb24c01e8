#pragma once
#include <algorithm>
#include <initializer_list>
#include <vector>

#include "engine/base/Signal.h"

/// A list that tells its listeners of changes: first ItemAdded or ItemRemoved with the item and its index, then OnChanged.
template <class T> class ObservableList {
 public:
  ObservableList() = default;
  ObservableList(std::vector<T> items) : m_list(std::move(items)) {}

  Signal<> OnChanged;
  Signal<const T&, int> ItemAdded;
  Signal<const T&, int> ItemRemoved;

  void Add(T item) { Insert(int(m_list.size()), std::move(item)); }
  void Insert(int index, T item) {
    T added = item;
    m_list.insert(m_list.begin() + index, std::move(item));
    ItemAdded(added, index);
    OnChanged();
  }
  void RemoveAt(int index) {
    T removed = std::move(m_list[size_t(index)]);
    m_list.erase(m_list.begin() + index);
    ItemRemoved(removed, index);
    OnChanged();
  }
  bool Remove(const T& item) {
    int index = IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  /// Tells the listeners about each item while all of them are still in the list, and then empties it.
  void Clear() {
    std::vector<T> items = m_list;
    for (size_t i = 0; i < items.size(); i++) {
      ItemRemoved(items[i], int(i));
      OnChanged();
    }
    m_list.clear();
  }
  /// Removes what isn't among `values`, and appends what is new. Items that stay keep their order.
  void SetValuesFrom(const std::vector<T>& values) {
    for (int i = int(m_list.size()) - 1; i >= 0; i--)
      if (!std::ranges::count(values, m_list[size_t(i)])) RemoveAt(i);
    for (const T& value : values)
      if (!Contains(value)) Add(value);
  }
  /// Replaces an item without telling the listeners.
  void Set(int index, T item) { m_list[size_t(index)] = std::move(item); }

  const T& operator[](int index) const { return m_list[size_t(index)]; }
  bool Contains(const T& item) const { return IndexOf(item) >= 0; }
  int IndexOf(const T& item) const {
    auto found = std::ranges::find(m_list, item);
    return found == m_list.end() ? -1 : int(found - m_list.begin());
  }
  int Count() const { return int(m_list.size()); }
  const std::vector<T>& ToList() const { return m_list; }
  auto begin() const { return m_list.begin(); }
  auto end() const { return m_list.end(); }

 private:
  std::vector<T> m_list;
};
