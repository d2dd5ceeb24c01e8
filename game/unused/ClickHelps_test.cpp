#include "game/unused/ClickHelps.h"

#include "engine/objects/Classes.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IMenuRoot.h"
#include "game/unused/UnusedTest.h"

namespace {
struct MenuRoot : Component, IMenuRoot {
  COMPONENT(MenuRoot, Component)
};
struct ClickHelps : UnusedTest {};
}  // namespace

TEST_F(ClickHelps, TellTheMenusRootOfTouchesOnACover) {
  RegisterClasses<MenuRoot>();
  MakeOnCanvas("  MenuRoot\n  Image Cover  at=fill\n    + UIOnClickBypass\n");
  int touches = 0;
  At("MenuRoot").Get<MenuRoot>()->UIElementTouchedEvent.Connect(*root, [&] { touches++; });
  Tap({700, 500});
  EXPECT_EQ(touches, 2);  // one for the release, and one for the click
}

TEST_F(ClickHelps, LetOneElementThroughACover) {
  MakeOnCanvas(
      "  Button A  at=bottomLeft size=100,100\n  Button B  at=bottomLeft pos=200,0 size=100,100\n"
      "  Image Cover  at=fill\n    + UIOnClickBypassSelective\n");
  int clicks = 0;
  for (const char* name : {"A", "B"}) At(name).Get<Button>()->click.Connect(*root, [&] { clicks++; });
  Tap({50, 50});
  EXPECT_EQ(clicks, 0);
  At("Cover").Get<UIOnClickBypassSelective>()->allowedElement = &At("A");
  Tap({250, 50});
  EXPECT_EQ(clicks, 0);
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
}
