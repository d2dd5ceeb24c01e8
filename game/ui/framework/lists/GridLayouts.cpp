#include "game/ui/framework/lists/GridLayouts.h"

#include <algorithm>
#include <cmath>

void DynamicGridLayout::OnResize() {
  if (constraint() == GridConstraint::Flexible) return;
  float side = object->rect()->size()[constraint() == GridConstraint::FixedRowCount] / float(constraintCount());
  SetCellSize({side, side});
}

void DynamicGridLayout::ResizePanel(int itemCount) {
  if (constraint() == GridConstraint::Flexible) return;
  int axis = constraint() == GridConstraint::FixedRowCount ? 0 : 1;
  object->rect()->SetSize(axis, cellSize()[axis] * float(itemCount) / float(constraintCount()));
}

void UIContentAwareGridLayout::SetRows(int rows) {
  m_rows = rows;
  MarkForLayout();
}

size_t UIContentAwareGridLayout::Columns() const {
  return std::max<size_t>(1, (object->childCount() + size_t(Rows()) - 1) / size_t(Rows()));
}

void UIContentAwareGridLayout::Measure(int axis) { m_wanted[axis] = {0, object->rect()->size()[axis], 0}; }

/// Gives where rows begin.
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

void UIClampSize::AdjustSize() {
  Rect& rect = *object->rect();
  Vec2 size = rect.size();
  if (maxWidth != 0 && m_previousWidth > maxWidth) size.x = m_previousWidth;
  m_previousWidth = size.x;
  if (maxWidth != 0) rect.SetSize(0, std::min(size.x, maxWidth));
  if (maxHeight != 0) rect.SetSize(1, std::min(size.y, maxHeight));
}
