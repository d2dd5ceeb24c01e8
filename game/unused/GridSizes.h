#pragma once
// Components that change the size of a grid's cells with the grid's container.
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Grid.h"

/// Makes the cells square. As many as the constraint says fill the container's width or height.
class DynamicGridLayout : public Grid, public WatchesSize {
 public:
  void OnResize() override;
  /// Makes the grid long enough for so many cells.
  void ResizePanel(int itemCount);
  COMPONENT(DynamicGridLayout, Grid)
};

/// Changes the cells of the grid on the same object with its height.
class UIGridAutoResizeElements : public Component, public WatchesSize {
 public:
  using Required = Neighbours<Grid>;
  void OnResize() override;

 private:
  float verticalSpacingPercentage = 0.1f;
  float horizontalSpacingPercentage = 0.1f;  // as a share of the vertical spacing
  int horizontalElementsToFit = 0;           // so many cells fill the whole width; with 0 the spacing doesn't change
  float aspectRatio = 0.82f;                 // a cell's width divided by its height
  COMPONENT(UIGridAutoResizeElements, Component,
            FIELDS(verticalSpacingPercentage, horizontalSpacingPercentage, horizontalElementsToFit, aspectRatio))
};
