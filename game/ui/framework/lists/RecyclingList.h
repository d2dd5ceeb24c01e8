#pragma once
#include <typeindex>

#include "engine/objects/TemplateData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/base/Injector.h"
#include "game/ui/framework/lists/CellLine.h"

/// Base of lists that only have as many cells as are visible. A cell that leaves the scroll view at one end is used again at the
/// other end for the next item. The list runs in the scroll view's direction, and places its cells itself.
class RecyclingList : public Component, public WatchesSize {
 public:
  using Required = Neighbours<ScrollView>;

  /// Call this when the items have changed. With `isReset` the list scrolls to its start, and makes new cells. If the list has
  /// never been active, all this happens later.
  void ReloadData(bool isReset);
  /// Scrolls until an item is at the beginning of the view. An index without an item scrolls to the list's start.
  void SetPosition(int index);
  /// Shows or hides all cells without changing them.
  void SetContentRendering(bool shown);
  /// Gives the present cells in the order of their items. Cells without an item are switched off.
  std::vector<Ref<Object>> Cells() const;
  // These only count from the next reset on.
  void SetCellsPerRow(int count) { numCellsPerRow = count; }
  void SetCellTemplate(Template cell) { cellTemplate = std::move(cell); }
  void OnResize() override;

 protected:
  virtual int ItemCount() const = 0;
  virtual void ShowItem(int index, Object& cell) = 0;
  /// A cell is only used again for an item of the same kind.
  virtual std::type_index KindOf(int /*index*/) const { return typeid(void); }
  virtual const Template& TemplateFor(int /*index*/) const { return cellTemplate; }
  /// Gives a cell's size in the direction of the list. Without an override it is that of the template.
  virtual float GetCellSize(int index) const;
  /// Is called before a cell gets another item.
  virtual void OnCellLeaves(Object& /*cell*/) {}
  /// Is called once for each new cell. This may happen while the player scrolls.
  virtual void OnCellMade(Object& /*cell*/) {}
  void OnCreate() override;

 private:
  struct Cell {
    Ref<Object> object;
    int index = -1;  // the index of its item
    std::type_index kind = typeid(void);
  };
  int Axis() const { return m_scroll->Scrolls(1) ? 1 : 0; }
  /// Whether the list starts at the upper or right end.
  bool StartsHigh() const { return (Axis() == 1) != scrollReverse; }
  int PerLine() const { return std::max(1, numCellsPerRow); }
  /// Gives the padding at the list's start, or at its end.
  float Edge(bool atStart) const;
  /// How far the list has been scrolled.
  float Scrolled() const;
  void Measure();
  void FitContent();
  void Cover();
  void Rebind(int first);
  void Bind(size_t place, int index);
  void Place(Object& cell, int index) const;

  Template cellTemplate;
  int numCellsPerRow = 1;      // how many are next to each other; a single one is as wide as the list
  bool scrollReverse = false;  // whether the list starts at the bottom or on the right
  float spacing = 20;
  Padding contentPadding;
  float activePadding = 0;  // cells are also kept up to this distance outside the view
  Ref<Injector> m_injector;
  Ref<ScrollView> m_scroll;
  CellLine m_lines;
  std::vector<Cell> m_cells;  // in the order of their items, without gaps
  COMPONENT(RecyclingList, Component,
            FIELDS(cellTemplate, numCellsPerRow, scrollReverse, spacing, contentPadding, activePadding) INJECTED(m_injector))
};
