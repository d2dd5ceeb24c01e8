#pragma once
#include "game/ui/framework/lists/UIReusableList.h"

/// Variants of the list for cells that know the type of their items.
namespace ReuseScroller {
template <class T> class BaseCell : public ::BaseCell {
 public:
  virtual void UpdateContent(const T& item) = 0;
  void UpdateContent(const CellItem& item) final { UpdateContent(item.As<T>()); }
  COMPONENT(BaseCell, ::BaseCell)
};

template <class T> using BaseController = UIReusableListGeneric<T>;
}  // namespace ReuseScroller
