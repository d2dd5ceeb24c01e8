#include "game/unused/SelectionEffects.h"

#include "game/unused/UnusedTest.h"

namespace {
struct SelectionEffects : UnusedTest {};
}  // namespace

TEST_F(SelectionEffects, PlayTheirClips) {
  MakeOnCanvas(R"(  UIWindowBase Window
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
