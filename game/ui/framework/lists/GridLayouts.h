#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/Grid.h"

/// Square cells that follow the container: as many as the constraint says share its width or height.
class DynamicGridLayout : public Grid, public WatchesSize {
 public:
  void OnResize() override;
  /// Makes itself long enough for so many cells.
  void ResizePanel(int itemCount);
  COMPONENT(DynamicGridLayout, Grid)
};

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

/// Keeps its object within a size; 0 means no limit.
class UIClampSize : public Component {
 public:
  void AdjustSize();

 protected:
  void OnStart() override { AdjustSize(); }

 private:
  float maxWidth = 0;
  float maxHeight = 0;
  float m_previousWidth = 0;  // once too wide, it stays at the limit
  COMPONENT(UIClampSize, Component, FIELDS(maxWidth, maxHeight) CALLS(AdjustSize))
};

/// An image that shows its plain colour, whatever picture it has.
class NonDrawingImage : public Image {
 protected:
  void Build(Shape& shape, const Area& area, float) override { AddImage(shape, nullptr, area, {}, ShownColour()); }
  COMPONENT(NonDrawingImage, Image)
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
