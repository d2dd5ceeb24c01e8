#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Stage.h"
#include "game/contracts/IDebugConsole.h"
#include "game/ui/framework/registry/ScreenStage.h"
#include "game/ui/framework/unused/SelectionEffects.h"
#include "game/ui/framework/unused/UITabbedMenu.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/SmallControls.h"

namespace {
struct WidgetsTest : testing::Test {
  Stage stage;
  Ref<Object> root;

  WidgetsTest() { ScreenStage::Prepare(); }
  void Make(const std::string& text) {
    root = stage.world.Instantiate(ReadTemplate("Canvas Root\n" + text));
    stage.world.Frame(0);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
  void Frames(int count, double seconds) {
    for (int i = 0; i < count; i++) stage.world.Frame(seconds);
  }
  /// In steps of the widgets' clock; a frame is a little longer than a step.
  float ScaleAfterSteps(int steps) {
    Frames(steps, 0.0201);
    return At("B").transform.localScale().x;
  }
};

struct Console : Component, IDebugConsole {
  int toggles = 0;
  void Toggle() override { toggles++; }
  COMPONENT(Console, Component)
};
}  // namespace

TEST_F(WidgetsTest, AButtonGivesWayAndSpringsBack) {
  Make("  Button B  size=100,100\n    + CustomButton  scaleOnPressed=\"0=1 0.5=0.5 1=1\" scaleSpeed=2\n");
  PointerEvent event;
  PressFeedback& feedback = *At("B").Get<PressFeedback>();
  feedback.OnPointerDown(event);
  EXPECT_NEAR(ScaleAfterSteps(6), 0.76, 0.03);
  EXPECT_EQ(ScaleAfterSteps(8), 0.5);
  EXPECT_EQ(ScaleAfterSteps(20), 0.5);  // held
  feedback.OnPointerUp(event);
  EXPECT_NEAR(ScaleAfterSteps(20), 0.98, 0.001);  // the last step that still lies on the curve

  feedback.OnPointerDown(event);
  ScaleAfterSteps(20);
  feedback.SetEnabled(false);  // as a list does that is dragged by its cards
  EXPECT_EQ(ScaleAfterSteps(1), 1);
  feedback.SetEnabled(true);

  At("B").Get<Button>()->SetInteractable(false);
  feedback.OnPointerDown(event);
  EXPECT_EQ(ScaleAfterSteps(20), 1);
}

TEST_F(WidgetsTest, TabsShowOnePageAndKnowTheWayBack) {
  Make(R"(  UITabbedMenu Tabs  buttonContainer=Buttons tabsContainer=Pages extraTabs=[Extra]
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
  tabs.Initialize();  // the menu does it again
  changes.clear();
  At("B3").Get<Button>()->click();
  EXPECT_EQ(changes.size(), 1u);
  EXPECT_TRUE(At("Extra").IsActive());
  EXPECT_FALSE(At("P0").IsActive() || At("P1").Get<Canvas>()->enabled() || At("P2").IsActive());
  EXPECT_TRUE(At("P1").IsActive());  // a page with a canvas lives on
  EXPECT_FALSE(At("B3").Get<Button>()->interactable());

  tabs.ChangeToTab(1);
  tabs.ChangeToPreviousTab();
  EXPECT_EQ(changes.back(), std::pair(1, 3));
  for (int i = 0; i < 10; i++) tabs.ChangeToPreviousTab();  // further back than it remembers

  tabs.DisableTab(2);
  EXPECT_FALSE(At("B2").IsActive());
  ExpectLog("[UITabbedMenu] - invalid button index");
  tabs.EnableTab(4);
  tabs.EnableTab(-1);
}

TEST_F(WidgetsTest, ATapOutsideClosesASideMenu) {
  Make("  Object Panel  at=bottomLeft size=200,200 active=no\n    + UISideMenu\n");
  UISideMenu& panel = *At("Panel").Get<UISideMenu>();
  auto tap = [&](Vec2 point) {
    stage.input.Press(point);
    stage.input.Release(point);
    Frames(3, 0.01);
  };
  panel.Toggle();
  tap({900, 500});  // the tap that opened it
  EXPECT_TRUE(At("Panel").IsActive());
  Frames(1, 0.1);
  tap({50, 50});
  EXPECT_TRUE(At("Panel").IsActive());
  tap({900, 500});
  EXPECT_FALSE(At("Panel").IsActive());
}

TEST_F(WidgetsTest, FourQuickClicksToggleTheConsole) {
  RegisterClasses<Console>();
  Make("  Console\n  UIOpenDevConsole Corner\n");
  auto click = [&](double pause) {
    Frames(int(pause / 0.25), 0.25);
    At("Corner").Get<UIOpenDevConsole>()->OnPointerClick({});
  };
  for (double pause : {0., 0.25, 0.25, 1.5}) click(pause);
  EXPECT_EQ(At("Console").Get<Console>()->toggles, 0);
  for (double pause : {0.5, 0.5, 0.5}) click(pause);
  EXPECT_EQ(At("Console").Get<Console>()->toggles, 1);
}

TEST_F(WidgetsTest, EffectsPlayTheirClips) {
  Make(R"(  UIWindowBase Window
    + FXWindow  window=Window onEnableAnimation=Grow
  Object Card
    + FXSelectable  onSelectedAnimation=Grow
clip Grow  length=0.1
  scale  0=1 0.1=2
)");
  At("Window").Get<UIWindowBase>()->Open();
  At("Card").Get<FXSelectable>()->OnSelected();
  Frames(3, 0.1);
  EXPECT_EQ(At("Window").transform.localScale().x, 2);
  EXPECT_EQ(At("Card").transform.localScale().x, 2);
}
