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

  /// After the items have changed: with new cells from the start, or each where it is. A list that hasn't woken yet does it
  /// then.
  void ReloadData(bool isReset);
  /// Scrolls to an item, which then lies a gap below the view's edge; any other number leads to the start.
  void SetPosition(int index);
  /// Hides all of it, and leaves it as it is.
  void SetContentRendering(bool shown);
  /// The cells alive, in the order of their items; those without an item are switched off.
  std::vector<Ref<Object>> Cells() const;
  // Both are seen with the next reset.
  void SetCellsPerRow(int count) { numCellsPerRow = count; }
  void SetCellTemplate(Template cell) { cellTemplate = std::move(cell); }
  void OnResize() override;

 protected:
  virtual int ItemCount() const = 0;
  virtual void ShowItem(int index, Object& cell) = 0;
  /// A cell only takes items of the kind that it was made for.
  virtual std::type_index KindOf(int /*index*/) const { return typeid(void); }
  virtual const Template& TemplateFor(int /*index*/) const { return cellTemplate; }
  /// Along the list. The template's own, unless a list says otherwise.
  virtual float GetCellSize(int index) const;
  /// That cell is about to show another item.
  virtual void OnCellLeaves(Object& /*cell*/) {}
  /// Once for each, also while the list is scrolled.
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
  /// Of the padding, at the list's start or end.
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
