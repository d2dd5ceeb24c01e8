#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IDebugConsole.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/framework/widgets/SmallControls.h"
#include "game/ui/framework/widgets/UIFitInRect.h"

namespace {
struct WidgetsTest : testing::Test {
  Client client;
  Ref<Object> root;

  WidgetsTest() { SampleMenu::Prepare(); }
  void Make(const std::string& text) {
    root = client.world.Instantiate(ReadTemplate("Canvas Root\n" + text));
    client.world.Frame(0);
  }
  Object& At(const std::string& name) { return *root->Find(name); }
  void Frames(int count, double seconds) {
    for (int i = 0; i < count; i++) client.world.Frame(seconds);
  }
  /// The widget moves in steps of its own, and each frame is a little longer than one.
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
  EXPECT_EQ(ScaleAfterSteps(20), 0.5);  // is still pressed
  feedback.OnPointerUp(event);
  EXPECT_NEAR(ScaleAfterSteps(20), 0.98, 0.001);  // the last step that is still on the curve

  for (int steps : {20, 0}) {
    client.world.Frame(0);  // it doesn't move at once
    feedback.OnPointerDown(event);
    ScaleAfterSteps(steps);
    feedback.SetEnabled(false);  // a list does this when it is dragged
    EXPECT_EQ(ScaleAfterSteps(20), 1) << "after " << steps;
    feedback.SetEnabled(true);
  }

  At("B").Get<Button>()->SetInteractable(false);
  feedback.OnPointerDown(event);
  EXPECT_EQ(ScaleAfterSteps(20), 1);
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

TEST_F(WidgetsTest, AThingIsMovedIntoItsRoom) {
  struct Case {
    float place, moved;  // the middle's place, and how far it moves; the element is 100 wide, and its container 400
  };
  for (Case c : {Case{190, -55}, {-170, 35}, {100, 0}}) {
    Make("  Object Room  size=400,100\n    Object Thing  size=100,50 pos=" + std::to_string(c.place) +
         ",0\n      + UIFitInRect  container=Room\n");
    EXPECT_EQ(At("Thing").rect()->position().x, c.place + c.moved);
  }
}
