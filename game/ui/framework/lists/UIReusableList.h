#pragma once
#include <any>
#include <stdexcept>

#include "game/ui/framework/lists/RecyclingList.h"

/// An item of any type, as its cell gets it.
class CellItem {
 public:
  template <class T> explicit CellItem(const T& item) : m_item(&item), m_type(typeid(T)) {}
  explicit CellItem(const std::any& item) : m_item(&item), m_type(item.type()), m_isAny(true) {}

  std::type_index type() const { return m_type; }
  /// Throws if the item has another type.
  template <class T> const T& As() const {
    if (m_type != typeid(T)) throw std::logic_error("this cell got an item of another type");
    return m_isAny ? *std::any_cast<T>(static_cast<const std::any*>(m_item)) : *static_cast<const T*>(m_item);
  }

 private:
  const void* m_item;
  std::type_index m_type;
  bool m_isAny = false;
};

/// Base of the component that a cell's template needs.
class BaseCell : public Component {
 public:
  int dataIndex = -1;  // the index of the item that it shows
  virtual void UpdateContent(const CellItem& item) = 0;
  COMPONENT(BaseCell, Component)
};

/// A list of items of the same type. The template `cellTemplate` must have a BaseCell, which shows an item. Screens derive a
/// class, so that templates can name it:
///   class OfferList : public UIReusableListGeneric<Offer> { COMPONENT(OfferList, UIReusableListGeneric<Offer>) };
template <class T> class UIReusableListGeneric : public RecyclingList {
 public:
  /// Call ReloadData() after you have changed the items.
  std::vector<T>& CellData() { return m_data; }
  const std::vector<T>& CellData() const { return m_data; }
  /// Replaces the items, and scrolls to the start.
  void SetCellData(std::vector<T> items) {
    m_data = std::move(items);
    ReloadData(true);
  }

 protected:
  int ItemCount() const override { return int(m_data.size()); }
  std::type_index KindOf(int index) const override { return CellItem(m_data[size_t(index)]).type(); }
  void ShowItem(int index, Object& cell) override {
    BaseCell* shown = cell.Get<BaseCell>();
    if (!shown) throw std::logic_error("the template of a list's cells has no BaseCell");
    shown->dataIndex = index;
    shown->UpdateContent(CellItem(m_data[size_t(index)]));
  }

 private:
  std::vector<T> m_data;
  COMPONENT(UIReusableListGeneric, RecyclingList)
};

/// A list of items of any types. If a cell's next item has another type, a new cell is made.
class UIReusableList : public UIReusableListGeneric<std::any> {
  COMPONENT(UIReusableList, UIReusableListGeneric<std::any>)
};
