#pragma once
#include <typeindex>

#include "engine/objects/TemplateData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/base/Injector.h"
#include "game/ui/framework/lists/CellLine.h"

/// Base of lists that have only as many cells as their scroll view shows: one that leaves the view at one end comes back at
/// the other with the next item. Runs along the scroll view's axis, and places its cells itself.
class RecyclingList : public Component, public WatchesSize {
 public:
  using Required = Neighbours<ScrollView>;

  /// Call it after the items have changed. `isReset`: goes back to the start with new cells. A list that hasn't woken yet does it
  /// then.
  void ReloadData(bool isReset);
  /// Scrolls until that item lies just below the view's edge. An index without an item scrolls to the start.
  void SetPosition(int index);
  /// Shows or hides the whole content without changing it.
  void SetContentRendering(bool shown);
  /// The cells alive, in the order of their items; those without an item are switched off.
  std::vector<Ref<Object>> Cells() const;
  // Both take effect with the next reset.
  void SetCellsPerRow(int count) { numCellsPerRow = count; }
  void SetCellTemplate(Template cell) { cellTemplate = std::move(cell); }
  void OnResize() override;

 protected:
  virtual int ItemCount() const = 0;
  virtual void ShowItem(int index, Object& cell) = 0;
  /// A cell only takes items of the kind that it was made for.
  virtual std::type_index KindOf(int /*index*/) const { return typeid(void); }
  virtual const Template& TemplateFor(int /*index*/) const { return cellTemplate; }
  /// A cell's size along the list: that of its template, unless a list overrides this.
  virtual float GetCellSize(int index) const;
  /// That cell is about to show another item.
  virtual void OnCellLeaves(Object& /*cell*/) {}
  /// Called once for each cell, when it is made; that may be while the player scrolls.
  virtual void OnCellMade(Object& /*cell*/) {}
  void OnCreate() override;

 private:
  struct Cell {
    Ref<Object> object;
    int index = -1;  // of its item
    std::type_index kind = typeid(void);
  };
  int Axis() const { return m_scroll->Scrolls(1) ? 1 : 0; }
  /// It starts at the upper or the right edge.
  bool StartsHigh() const { return (Axis() == 1) != scrollReverse; }
  int PerLine() const { return std::max(1, numCellsPerRow); }
  /// The padding at the list's start or end.
  float Edge(bool atStart) const;
  /// How far the content's start lies before the view's.
  float Scrolled() const;
  void Measure();
  void FitContent();
  void Cover();
  void Rebind(int first);
  void Bind(size_t place, int index);
  void Place(Object& cell, int index) const;

  Template cellTemplate;
  int numCellsPerRow = 1;      // side by side; a single one is as wide as the list
  bool scrollReverse = false;  // starts at the bottom or at the right
  float spacing = 20;
  Padding contentPadding;
  float activePadding = 0;  // how far beyond the view there are cells already
  Ref<Injector> m_injector;
  Ref<ScrollView> m_scroll;
  CellLine m_lines;
  std::vector<Cell> m_cells;  // in the order of their items, without gaps
  COMPONENT(RecyclingList, Component,
            FIELDS(cellTemplate, numCellsPerRow, scrollReverse, spacing, contentPadding, activePadding) INJECTED(m_injector))
};
