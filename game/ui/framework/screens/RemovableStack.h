#pragma once
#include <algorithm>
#include <vector>

/// A stack from which items in the middle can be removed, too. Loops go from the bottom to the top.
template <class T> class RemovableStack {
 public:
  size_t Count() const { return m_items.size(); }
  void Push(T item) { m_items.push_back(std::move(item)); }
  /// Gives an empty value if there is nothing left.
  T Pop() {
    T top = Peek();
    if (!m_items.empty()) m_items.pop_back();
    return top;
  }
  T Peek() const { return m_items.empty() ? T{} : m_items.back(); }
  /// If the item is there several times, only the lowest is removed.
  void Remove(const T& item) {
    if (auto found = std::ranges::find(m_items, item); found != m_items.end()) m_items.erase(found);
  }
  bool Contains(const T& item) const { return std::ranges::count(m_items, item) > 0; }
  auto begin() const { return m_items.begin(); }
  auto end() const { return m_items.end(); }

 private:
  std::vector<T> m_items;
};
