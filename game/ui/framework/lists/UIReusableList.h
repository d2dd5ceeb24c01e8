#pragma once
#include <any>
#include <stdexcept>

#include "game/ui/framework/lists/RecyclingList.h"

/// An item as its cell gets it, whatever its type.
class CellItem {
 public:
  template <class T> explicit CellItem(const T& item) : m_item(&item), m_type(typeid(T)) {}
  explicit CellItem(const std::any& item) : m_item(&item), m_type(item.type()), m_isAny(true) {}

  std::type_index type() const { return m_type; }
  /// Throws for an item of another type.
  template <class T> const T& As() const {
    if (m_type != typeid(T)) throw std::logic_error("this cell got an item of another type");
    return m_isAny ? *std::any_cast<T>(static_cast<const std::any*>(m_item)) : *static_cast<const T*>(m_item);
  }

 private:
  const void* m_item;
  std::type_index m_type;
  bool m_isAny = false;
};

/// Base of the component on a cell's template.
class BaseCell : public Component {
 public:
  int dataIndex = -1;  // of the item that it shows
  virtual void UpdateContent(const CellItem& item) = 0;
  COMPONENT(BaseCell, Component)
};

/// A list of items of one type, shown by the BaseCells of `cellTemplate`. Screens derive their own, so that templates can name
/// it:
///   class OfferList : public UIReusableListGeneric<Offer> { COMPONENT(OfferList, UIReusableListGeneric<Offer>) };
template <class T> class UIReusableListGeneric : public RecyclingList {
 public:
  /// What is changed here shows with the next ReloadData.
  std::vector<T>& CellData() { return m_data; }
  const std::vector<T>& CellData() const { return m_data; }
  /// Shows them from the start.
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

/// A list of items of any types. A cell is made anew when its next item has another type.
class UIReusableList : public UIReusableListGeneric<std::any> {
  COMPONENT(UIReusableList, UIReusableListGeneric<std::any>)
};
