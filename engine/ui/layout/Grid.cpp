#include "engine/ui/layout/Grid.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Object.h"

void Grid::SetCellSize(Vec2 size) {
  if (size == m_cellSize) return;
  m_cellSize = size;
  MarkForLayout();
}

void Grid::SetSpacing(Vec2 spacing) {
  if (spacing == m_spacing) return;
  m_spacing = spacing;
  MarkForLayout();
}

void Grid::SetConstraint(GridConstraint constraint, int count) {
  m_constraint = constraint;
  m_count = count;
  MarkForLayout();
}

IVec2 Grid::ColumnsAndRows(float width) const {
  int cells = int(children().size()), count = constraintCount();
  auto linesOf = [&](int each) { return (cells + each - 1) / each; };
  if (m_constraint == GridConstraint::FixedRowCount) return {linesOf(count), std::min(count, cells)};
  if (m_constraint == GridConstraint::Flexible) {
    float step = m_cellSize.x + m_spacing.x, room = width - float(padding().Along(0)) + m_spacing.x;
    count = step > 0 ? std::max(1, int(room / step + 0.001f)) : 1;
  }
  return {std::min(count, cells), linesOf(count)};
}

float Grid::Extent(int axis, int cells) const {
  return float(cells) * m_cellSize[axis] + float(std::max(0, cells - 1)) * m_spacing[axis];
}

void Grid::Measure(int axis) {
  float width = object->rect()->width();
  int cells = ColumnsAndRows(width)[axis];
  if (axis == 0 && m_constraint == GridConstraint::Flexible) cells = int(std::ceil(std::sqrt(float(children().size()))));
  float size = Extent(axis, cells) + float(padding().Along(axis));
  m_wanted[axis] = {size, size, 0};
}

void Grid::Place(int axis) {
  IVec2 cells = ColumnsAndRows(object->rect()->width());
  float free = object->rect()->size()[axis] - float(padding().Along(axis)) - Extent(axis, cells[axis]);
  float offset = float(padding().Before(axis)) + free * (axis == 0 ? float(m_align) : float(m_place)) / 2;
  bool byColumns = m_constraint == GridConstraint::FixedRowCount;
  for (size_t i = 0; i < children().size(); i++) {
    int line = int(i) / (byColumns ? cells.y : cells.x), inLine = int(i) % (byColumns ? cells.y : cells.x);
    int cell = byColumns == (axis == 0) ? line : inLine;
    PlaceChild(children()[i], axis, offset + float(cell) * (m_cellSize[axis] + m_spacing[axis]), m_cellSize[axis]);
  }
}
