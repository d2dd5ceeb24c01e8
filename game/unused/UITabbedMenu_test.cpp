#include "game/unused/UITabbedMenu.h"

#include "engine/ui/Canvas.h"
#include "game/unused/UnusedTest.h"

namespace {
struct UITabbedMenuTest : UnusedTest {};
}  // namespace

TEST_F(UITabbedMenuTest, TabsShowOnePageAndKnowTheWayBack) {
  MakeOnCanvas(R"(  UITabbedMenu Tabs  buttonContainer=Buttons tabsContainer=Pages extraTabs=[Extra]
  Object Buttons
    Object Decoration
    Button B0
    Button B1
    Button B2
    Button B3
  Object Pages
    Object P0
    Canvas P1
    Object P2
  Object Extra
)");
  UITabbedMenu& tabs = *At("Tabs").Get<UITabbedMenu>();
  std::vector<std::pair<int, int>> changes;
  tabs.OnTabChanged.Connect(tabs, [&](int previous, int current) { changes.push_back({previous, current}); });
  tabs.Initialize();
  tabs.Initialize();  // the menu may call this a second time
  changes.clear();
  At("B3").Get<Button>()->click();
  EXPECT_EQ(changes.size(), 1u);
  EXPECT_TRUE(At("Extra").IsActive());
  EXPECT_FALSE(At("P0").IsActive() || At("P1").Get<Canvas>()->enabled() || At("P2").IsActive());
  EXPECT_TRUE(At("P1").IsActive());  // only its canvas is switched off
  EXPECT_FALSE(At("B3").Get<Button>()->interactable());

  tabs.ChangeToTab(1);
  tabs.ChangeToPreviousTab();
  EXPECT_EQ(changes.back(), std::pair(1, 3));
  for (int i = 0; i < 10; i++) tabs.ChangeToPreviousTab();  // there aren't so many previous tabs

  tabs.DisableTab(2);
  EXPECT_FALSE(At("B2").IsActive());
  ExpectLog("[UITabbedMenu] - invalid button index");
  tabs.EnableTab(4);
  tabs.EnableTab(-1);
}

TEST_F(UITabbedMenuTest, ATapOutsideClosesASideMenu) {
  MakeOnCanvas("  Object Panel  at=bottomLeft size=200,200 active=no\n    + UISideMenu\n");
  UISideMenu& panel = *At("Panel").Get<UISideMenu>();
  panel.Toggle();
  Tap({900, 500});  // this tap opens the panel
  EXPECT_TRUE(At("Panel").IsActive());
  Frames(1, 0.1);
  Tap({50, 50});
  EXPECT_TRUE(At("Panel").IsActive());
  Tap({900, 500});
  EXPECT_FALSE(At("Panel").IsActive());
}
