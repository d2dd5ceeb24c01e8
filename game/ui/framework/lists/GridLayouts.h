#pragma once
#include "engine/objects/Object.h"
#include "engine/ui/layout/LayoutGroup.h"

/// Arranges its children in a fixed number of rows, which share its height. The children keep their own widths, and this element
/// becomes as wide as they need.
class UIContentAwareGridLayout : public LayoutGroup {
 public:
  /// A number below 1 counts as 1.
  void SetRows(int rows);

 protected:
  void Measure(int axis) override;
  void Place(int axis) override;

 private:
  int Rows() const { return m_rows < 1 ? 1 : m_rows; }
  /// Gives the number of children in each row. Those that are switched off count, too.
  size_t Columns() const;
  float WidenPadding();

  Vec2 spacing{0, 0};
  int m_rows = 1;
  bool centerX = false;
  float minWidth = 0;
  COMPONENT(UIContentAwareGridLayout, LayoutGroup, FIELDS(spacing, centerX, minWidth) NAMED(m_rows, "rows"))
};

/// A grid that chooses the number of its columns and rows itself. With `fitX` the cells of a shorter last row are made wider.
class UIFlexibleGridLayout : public LayoutGroup {
 public:
  enum class FitType { Uniform, Width, Height, FixedRows, FixedColumns };

 protected:
  void Measure(int axis) override;
  void Place(int axis) override;

 private:
  IVec2 ColumnsAndRows() const;
  FitType fitType = FitType::Uniform;
  int rows = 1, columns = 1;
  Vec2 cellSize{100, 100};  // isn't used if the cells are fitted into the grid
  Vec2 spacing{0, 0};
  bool fitX = false, fitY = false;
  COMPONENT(UIFlexibleGridLayout, LayoutGroup, FIELDS(fitType, rows, columns, cellSize, spacing, fitX, fitY))
};
using FlexibleGridFit = UIFlexibleGridLayout::FitType;
ENUM(FlexibleGridFit, Uniform, Width, Height, FixedRows, FixedColumns)
