#include "game/ui/framework/lists/GridLayouts.h"

#include <algorithm>
#include <cmath>

void UIContentAwareGridLayout::SetRows(int rows) {
  m_rows = rows;
  MarkForLayout();
}

size_t UIContentAwareGridLayout::Columns() const {
  return std::max<size_t>(1, (object->childCount() + size_t(Rows()) - 1) / size_t(Rows()));
}

void UIContentAwareGridLayout::Measure(int axis) { m_wanted[axis] = {0, object->rect()->size()[axis], 0}; }

/// Gives the place where the rows begin.
float UIContentAwareGridLayout::WidenPadding() {
  float total = float(padding().Along(0));
  for (const LayoutChild& child : children()) total += spacing.x + child.size.x;
  if (int side = int((minWidth - total) / 2); side > 0)
    SetPadding({padding().left + side, padding().top, padding().right + side, padding().bottom});
  return float(padding().left);
}

void UIContentAwareGridLayout::Place(int axis) {
  Rect& own = *object->rect();
  size_t columns = Columns();
  if (axis == 1) {
    float height = (own.height() - spacing.y * float(Rows() - 1) - float(padding().Along(1))) / float(Rows());
    for (size_t i = 0; i < children().size(); i++)
      PlaceChild(children()[i], 1, float(padding().top) + float(i / columns) * (height + spacing.y), height);
    return;
  }
  float start = WidenPadding(), x = start, widest = 0;
  for (size_t i = 0; i < children().size(); i++) {
    const LayoutChild& child = children()[i];
    if (i % columns == 0) x = start;
    PlaceChild(child, 0, x, child.size.x);
    widest = std::max(widest, x + child.size.x);
    x += child.size.x + spacing.x;
  }
  own.SetSizeDelta({widest + float(padding().right), own.sizeDelta().y});
  if (!centerX) return;
  Vec3 place = object->transform.localPosition();
  object->transform.SetLocalPosition({-0.5f * own.width(), place.y, place.z});
}

/// Children that are switched off count, too.
IVec2 UIFlexibleGridLayout::ColumnsAndRows() const {
  int count = int(object->childCount());
  IVec2 cells = glm::max(IVec2(columns, rows), IVec2(1));
  auto shared = [&](int each) { return std::max(1, (count + each - 1) / each); };
  if (fitType != FitType::FixedRows && fitType != FitType::FixedColumns)
    cells = count == 2 ? IVec2(1, 2) : IVec2(std::max(1, int(std::ceil(std::sqrt(float(count))))));
  if (fitType == FitType::Width || fitType == FitType::FixedColumns) cells.y = shared(cells.x);
  if (fitType == FitType::Height || fitType == FitType::FixedRows) cells.x = shared(cells.y);
  return cells;
}

void UIFlexibleGridLayout::Measure(int axis) { m_wanted[axis] = {0, object->rect()->size()[axis], 0}; }

void UIFlexibleGridLayout::Place(int axis) {
  IVec2 cells = ColumnsAndRows();
  float room = object->rect()->size()[axis] - float(padding().Along(axis));
  auto shareOf = [&](int count) { return (room - spacing[axis] * float(count - 1)) / float(count); };
  float size = (axis == 0 ? fitX : fitY) ? shareOf(cells[axis]) : cellSize[axis];
  int inLastRow = int(children().size()) % cells.x;
  for (size_t i = 0; i < children().size(); i++) {
    int row = int(i) / cells.x, column = int(i) % cells.x;
    bool isStretched = axis == 0 && fitX && inLastRow > 0 && row == cells.y - 1;
    float own = isStretched ? shareOf(inLastRow) : size;
    float offset = float(axis == 0 ? column : row) * (own + spacing[axis]);
    PlaceChild(children()[i], axis, float(padding().Before(axis)) + offset, own);
  }
}
