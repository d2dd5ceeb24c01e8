#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/lists/StringValidator.h"
#include "game/ui/framework/lists/UIWindowBase.h"
#include "game/ui/framework/registry/ScreenStage.h"

namespace {
std::string s_calls;

struct Panel : UICanvasBehaviour {
  void OnCanvasEnabled() override { s_calls += "on "; }
  void OnCanvasDisabled() override { s_calls += "off "; }
  void OnUpdateWithParentCanvasEnabled() override { s_calls += "frame "; }
  COMPONENT(Panel, UICanvasBehaviour)
};

struct ListsTest : testing::Test {
  Stage stage;
  Ref<Object> root;
  ListsTest() {
    ScreenStage::Prepare();
    RegisterClasses<Panel>();
  }
  void Make(const std::string& text) {
    root = stage.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n" + text));
    Frames(2);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) stage.world.Frame(0.02);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
  /// Left, top, width, height in its parent.
  Vec4 PlaceOf(const std::string& name) {
    Rect& rect = *At(name).rect();
    Area parent = At(name).parent()->rect()->Local();
    Vec2 pivot = rect.PivotInParent(), size = rect.size();
    return {pivot.x - rect.pivot().x * size.x - parent.x, parent.top() - (pivot.y + (1 - rect.pivot().y) * size.y), size};
  }
};
}  // namespace

TEST_F(ListsTest, PanelsWorkOnlyWhileTheirCanvasShows) {
  Make("  Canvas Hud  enabled=no\n    + CanvasCallbackManager\n    Panel Inner\n");
  EXPECT_FALSE(At("Inner").Get<Canvas>()->enabled());
  s_calls.clear();
  At("Hud").Get<Canvas>()->SetEnabled(true);
  Frames(2);
  At("Hud").Get<Canvas>()->SetEnabled(false);
  Frames(2);
  EXPECT_EQ(s_calls, "frame on frame off ");

  s_calls.clear();
  Make("  Canvas Hud\n    + CanvasCallbackManager\n    Panel Inner\n");
  EXPECT_EQ(s_calls, "frame on frame ") << "under a canvas that is on from the start";
}

TEST_F(ListsTest, GridsFollowTheirContainer) {
  Make("  DynamicGridLayout Grid  size=400,300 constraint=FixedColumnCount count=4\n    Object A\n    Object B\n");
  DynamicGridLayout& grid = *At("Grid").Get<DynamicGridLayout>();
  EXPECT_EQ(PlaceOf("B"), Vec4(100, 0, 100, 100));
  At("Grid").rect()->SetSize(0, 480);
  Frames(2);
  EXPECT_EQ(PlaceOf("B"), Vec4(120, 0, 120, 120));
  grid.ResizePanel(10);
  EXPECT_EQ(At("Grid").rect()->height(), 300);
}

TEST_F(ListsTest, RowsKeepWidthsAndShareTheHeight) {
  std::string children;
  for (char name : std::string("ABCDE")) children += std::string("    Object ") + name + "  size=100,20\n";
  Make("  UIContentAwareGridLayout Rows  rows=2 spacing=10,10 size=50,210\n" + children);
  EXPECT_EQ(PlaceOf("C"), Vec4(220, 0, 100, 100));
  EXPECT_EQ(PlaceOf("E"), Vec4(110, 110, 100, 100));
  EXPECT_EQ(At("Rows").rect()->width(), 320);

  Make("  UIContentAwareGridLayout Wide  rows=0 minWidth=400 size=50,100\n    Object A  size=100,20\n");
  Frames(3);
  EXPECT_EQ(PlaceOf("A"), Vec4(150, 0, 100, 100));  // in the middle, and it stays there
  EXPECT_EQ(At("Wide").rect()->width(), 400);
}

TEST_F(ListsTest, SizesAreClamped) {
  Make("  Object Long  size=500,50\n    + UIClampSize  maxWidth=300\n  Object Free  size=500,50\n    + UIClampSize\n");
  EXPECT_EQ(At("Long").rect()->size(), Vec2(300, 50));
  EXPECT_EQ(At("Free").rect()->size(), Vec2(500, 50));
}

TEST(StringValidators, KeepLettersDigitsAndSpaces) {
  struct Case {
    const char *typed, *kept;
  };
  for (Case c : {Case{"Rex 2", "Rex 2"},
                 {"Re\U0001F409x", "Rex"},
                 {"Mary-Ann", "MaryAnn"},
                 {"!?", ""},
                 {"", ""},
                 {"Żółć Ärger", "Żółć Ärger"},
                 {"a\tb\nc", "abc"},
                 {"\U0001D400bc", "bc"},
                 {"\u9F8D", ""}})
    EXPECT_EQ(StringValidator::RemoveEmojisAndInvalidCharacters(c.typed), c.kept) << c.typed;
}
