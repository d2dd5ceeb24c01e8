#pragma once
#include "engine/render/text/TextLayout.h"
#include "engine/ui/layout/LayoutGroup.h"

enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };
ENUM(GridConstraint, Flexible, FixedColumnCount, FixedRowCount)

/// Places the children in cells of one size, row by row, or column by column if the number of rows is fixed.
class Grid : public LayoutGroup {
 public:
  Vec2 cellSize() const { return m_cellSize; }
  void SetCellSize(Vec2 size);
  Vec2 spacing() const { return m_spacing; }
  void SetSpacing(Vec2 spacing);
  GridConstraint constraint() const { return m_constraint; }
  /// The number of columns or rows. In a flexible grid it means nothing.
  int constraintCount() const { return m_count < 1 ? 1 : m_count; }
  void SetConstraint(GridConstraint constraint, int count);

 protected:
  void Measure(int axis) override;
  void Place(int axis) override;

 private:
  IVec2 ColumnsAndRows(float width) const;
  float Extent(int axis, int cells) const;

  Vec2 m_cellSize{100, 100};
  Vec2 m_spacing{0, 0};
  GridConstraint m_constraint = GridConstraint::Flexible;
  int m_count = 1;
  TextAlign m_align = TextAlign::Left;
  TextPlace m_place = TextPlace::Top;
  COMPONENT(Grid, LayoutGroup,
            NAMED(m_cellSize, "cellSize") NAMED(m_spacing, "spacing") NAMED(m_constraint, "constraint") NAMED(m_count, "count")
                NAMED(m_align, "align") NAMED(m_place, "place"))
};
