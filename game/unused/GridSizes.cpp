#include "game/unused/GridSizes.h"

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

void UIGridAutoResizeElements::OnResize() {
  Grid& grid = *object->Get<Grid>();
  Vec2 size = object->rect()->size();
  float gap = size.y * verticalSpacingPercentage, height = (size.y - gap) / float(grid.constraintCount());
  Vec2 cell(aspectRatio * height, height);
  int across = horizontalElementsToFit;
  float between = across > 1 ? (size.x - cell.x * float(across)) / float(across - 1) : 0;
  grid.SetCellSize(cell);
  grid.SetSpacing({across == 0 ? gap * horizontalSpacingPercentage : between, gap});
}
