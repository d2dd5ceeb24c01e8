#include "game/unused/LookSwitches.h"

#include "game/unused/UnusedTest.h"

namespace {
struct LookSwitches : UnusedTest {};
}  // namespace

TEST_F(LookSwitches, FollowTheCameraAndGiveColoursBack) {
  Make(R"(Object Root
  Camera Eye  pos=0,1,-10
  Object Figure
    + AutoSetFrontBackSprite  front=Front back=Back
    Object Front
    Object Back
  Object Sprite
    + SpriteRenderer  color=#00ff00
  Object Colours  active=no
    + ChangeColor  color=#ff0000
)");
  Object &figure = *root->Child("Figure"), &colours = *root->Child("Colours");
  for (bool looksAtUs : {false, true, false}) {
    figure.transform.SetLocalRotation(TurnAbout({0, 1, 0}, looksAtUs ? 180.f : 0.f));
    Frames(1);
    EXPECT_EQ(figure.Child("Front")->IsActive(), looksAtUs);
    EXPECT_EQ(figure.Child("Back")->IsActive(), !looksAtUs);
  }
  auto shown = [&] { return root->Child("Sprite")->Get<SpriteRenderer>()->color; };
  Colour own = shown();
  colours.SetActive(true);
  EXPECT_EQ(shown(), (Colour{1, 0, 0, 1}));
  colours.SetActive(false);
  EXPECT_EQ(shown(), own);
}
