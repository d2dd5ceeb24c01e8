#pragma once
#include "engine/objects/Object.h"
#include "engine/ui/layout/LayoutGroup.h"

/// A fixed number of rows, as high as there is room; children keep their own widths, and it widens itself to them.
class UIContentAwareGridLayout : public LayoutGroup {
 public:
  /// Below 1 counts as 1.
  void SetRows(int rows);

 protected:
  void Measure(int axis) override;
  void Place(int axis) override;

 private:
  int Rows() const { return m_rows < 1 ? 1 : m_rows; }
  /// How many children stand in each row, counting those that are switched off.
  size_t Columns() const;
  float WidenPadding();

  Vec2 spacing{0, 0};
  int m_rows = 1;
  bool centerX = false;
  float minWidth = 0;
  COMPONENT(UIContentAwareGridLayout, LayoutGroup, FIELDS(spacing, centerX, minWidth) NAMED(m_rows, "rows"))
};

/// A grid that decides itself how many columns and rows it has. With `fitX` a shorter last row is stretched.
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
  Vec2 cellSize{100, 100};  // where it doesn't fit its cells
  Vec2 spacing{0, 0};
  bool fitX = false, fitY = false;
  COMPONENT(UIFlexibleGridLayout, LayoutGroup, FIELDS(fitType, rows, columns, cellSize, spacing, fitX, fitY))
};
using FlexibleGridFit = UIFlexibleGridLayout::FitType;
ENUM(FlexibleGridFit, Uniform, Width, Height, FixedRows, FixedColumns)
