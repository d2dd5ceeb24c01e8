#include "game/ui/framework/lists/GridLayouts.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct GridLayoutsTest : testing::Test {
  Client client;
  Ref<Object> root;
  GridLayoutsTest() { SampleMenu::Prepare(); }
  void Make(const std::string& text) {
    root = client.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n" + text));
    Frames(2);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) client.world.Frame(0.02);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
  /// Gives an element's left, top, width and height inside its parent.
  Vec4 PlaceOf(const std::string& name) {
    Rect& rect = *At(name).rect();
    Area parent = At(name).parent()->rect()->Local();
    Vec2 pivot = rect.PivotInParent(), size = rect.size();
    return {pivot.x - rect.pivot().x * size.x - parent.x, parent.top() - (pivot.y + (1 - rect.pivot().y) * size.y), size};
  }
};
}  // namespace

TEST_F(GridLayoutsTest, RowsKeepWidthsAndShareTheHeight) {
  std::string children;
  for (char name : std::string("ABCDE")) children += std::string("    Object ") + name + "  size=100,20\n";
  Make("  UIContentAwareGridLayout Rows  rows=2 spacing=10,10 size=50,210\n" + children);
  EXPECT_EQ(PlaceOf("C"), Vec4(220, 0, 100, 100));
  EXPECT_EQ(PlaceOf("E"), Vec4(110, 110, 100, 100));
  EXPECT_EQ(At("Rows").rect()->width(), 320);

  Make("  UIContentAwareGridLayout Wide  rows=0 minWidth=400 size=50,100\n    Object A  size=100,20\n");
  Frames(3);
  EXPECT_EQ(PlaceOf("A"), Vec4(150, 0, 100, 100));  // is in the middle, and stays there
  EXPECT_EQ(At("Wide").rect()->width(), 400);
}

TEST_F(GridLayoutsTest, DivideThemselves) {
  std::string children;
  for (char name : std::string("ABCDEFG")) children += std::string("    Object ") + name + "\n";
  Make("  UIFlexibleGridLayout Grid  size=320,100 fitType=FixedColumns columns=3 cellSize=10,20 spacing=10,5 fitX=yes\n" +
       children);
  EXPECT_EQ(PlaceOf("E"), Vec4(110, 25, 100, 20));
  EXPECT_EQ(PlaceOf("G"), Vec4(0, 50, 320, 20));  // is the only one in its row
  Make("  UIFlexibleGridLayout Grid  size=300,100 fitX=yes fitY=yes\n    Object A\n    Object B\n");
  EXPECT_EQ(PlaceOf("B"), Vec4(0, 50, 300, 50));
  Make("  UIFlexibleGridLayout Grid  size=300,100 fitType=FixedColumns columns=0\n");
}
