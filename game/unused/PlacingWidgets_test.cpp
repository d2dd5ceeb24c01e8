#include "game/unused/PlacingWidgets.h"

#include "engine/device/Display.h"
#include "engine/ui/Label.h"
#include "game/unused/GridSizes.h"
#include "game/unused/UnusedTest.h"

namespace {
struct PlacingTest : UnusedTest {};
}  // namespace

TEST_F(PlacingTest, KeepsSizesAndPlaces) {
  MakeOnCanvas(R"(  Object Stray  size=100,100
    + UIKeepInScreen
  Object Parent  size=400,300
    Object Middle  pos=70,70
      + UIKeepCentered
    Object Same  anchor=1,1,1,1 size=10,10
      + UIMatchParentSize  maxWidth=300
    Object Half  size=200,100
      + UIScaleWithParent  scaleRatio=4
    Object Copy  size=50,60
      + UISimpleContentFitter  targetRectTransform=Parent fitX=yes
    Label Text  size=200,10 text="A text that needs more than a single line"
      + UIExpandibleText
)");
  At("Stray").rect()->SetPosition({2000, -2000});
  Frames(1);
  EXPECT_EQ(At("Stray").transform.localPosition(), Vec3(590, -310, 0));
  EXPECT_EQ(At("Middle").transform.localPosition(), Vec3(0));
  EXPECT_EQ(At("Same").rect()->width(), 300);
  EXPECT_EQ(At("Half").transform.localScale().x, 0.5f);
  EXPECT_EQ(At("Copy").rect()->size(), Vec2(400, 60));
  EXPECT_GT(At("Text").Get<LayoutItem>()->preferred.y, 60);
}

TEST_F(PlacingTest, RisesWithTheKeyboard) {
  MakeOnCanvas("  Object Panel  pos=0,10\n    + UIMoveTransformWithKeyboard  amountYToMove=200\n");
  Display().keyboardShown = true;
  Frames(30);
  EXPECT_EQ(At("Panel").transform.localPosition().y, 210);
  Display().keyboardShown = false;
  Frames(30);
  EXPECT_EQ(At("Panel").transform.localPosition().y, 10);
}

TEST_F(PlacingTest, GridsFollowTheirContainer) {
  MakeOnCanvas("  DynamicGridLayout Grid  size=400,300 constraint=FixedColumnCount count=4\n    Object A\n    Object B\n");
  DynamicGridLayout& grid = *At("Grid").Get<DynamicGridLayout>();
  EXPECT_EQ(At("B").rect()->size(), Vec2(100, 100));
  At("Grid").rect()->SetSize(0, 480);
  Frames(2);
  EXPECT_EQ(At("B").rect()->size(), Vec2(120, 120));
  grid.ResizePanel(10);
  EXPECT_EQ(At("Grid").rect()->height(), 300);

  MakeOnCanvas("  Grid Grid  size=900,500 constraint=FixedRowCount count=2\n    + UIGridAutoResizeElements\n");
  EXPECT_EQ(At("Grid").Get<Grid>()->cellSize(), Vec2(184.5f, 225));
  EXPECT_EQ(At("Grid").Get<Grid>()->spacing(), Vec2(5, 50));
}

TEST_F(PlacingTest, SizesAreClamped) {
  MakeOnCanvas("  Object Long  size=500,50\n    + UIClampSize  maxWidth=300\n  Object Free  size=500,50\n    + UIClampSize\n");
  EXPECT_EQ(At("Long").rect()->size(), Vec2(300, 50));
  EXPECT_EQ(At("Free").rect()->size(), Vec2(500, 50));
}
