#pragma once
#include "game/ui/framework/lists/RecyclingList.h"

/// Gives a PooledGridLayoutScript what it shows.
template <class TCell> class IPooledGridLayoutDataSource {
 public:
  virtual ~IPooledGridLayoutDataSource() = default;
  virtual int numberOfCells() = 0;
  virtual void cellSetup(int index, TCell& cell) = 0;
  virtual void cellWillBeRepurposed(TCell& /*cell*/) {}
};

/// A grid that reuses its cells. It asks a source for their contents, instead of having a list of items.
template <class TCell> class PooledGridLayoutScript : public RecyclingList {
 public:
  using Source = IPooledGridLayoutDataSource<TCell>;
  void SetDataSource(Ref<Source> source) {
    m_dataSource = source;
    ReloadData(true);
  }
  void RefreshActiveCells() { ReloadData(false); }

 protected:
  int ItemCount() const override { return m_dataSource ? m_dataSource->numberOfCells() : 0; }
  void ShowItem(int index, Object& cell) override { m_dataSource->cellSetup(index, *cell.Get<TCell>()); }
  void OnCellLeaves(Object& cell) override {
    if (m_dataSource) m_dataSource->cellWillBeRepurposed(*cell.Get<TCell>());
  }

 private:
  Ref<Source> m_dataSource;
  COMPONENT(PooledGridLayoutScript, RecyclingList)
};
