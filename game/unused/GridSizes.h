#pragma once
// What gives a grid cells that follow its container.
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Grid.h"

/// Square cells that follow the container: as many as the constraint says share its width or height.
class DynamicGridLayout : public Grid, public WatchesSize {
 public:
  void OnResize() override;
  /// Makes the grid long enough for so many cells.
  void ResizePanel(int itemCount);
  COMPONENT(DynamicGridLayout, Grid)
};

/// Gives the grid beside it cells that follow its height.
class UIGridAutoResizeElements : public Component, public WatchesSize {
 public:
  using Required = Neighbours<Grid>;
  void OnResize() override;

 private:
  float verticalSpacingPercentage = 0.1f;
  float horizontalSpacingPercentage = 0.1f;  // of the vertical spacing
  int horizontalElementsToFit = 0;           // so many are spread over the whole width; 0: they keep that spacing
  float aspectRatio = 0.82f;                 // width to height
  COMPONENT(UIGridAutoResizeElements, Component,
            FIELDS(verticalSpacingPercentage, horizontalSpacingPercentage, horizontalElementsToFit, aspectRatio))
};
