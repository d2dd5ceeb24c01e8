#include "game/unused/TimedEffects.h"

#include "game/unused/UnusedTest.h"

namespace {
struct TimedEffects : UnusedTest {};
}  // namespace

TEST_F(TimedEffects, MoveAndComeBack) {
  MakeOnCanvas(R"(  Object Bob  pos=5,0
    + TweenTransformWithCurves  time=1 yPos="0=0 1=100"
  Object Slide  pos=5,0
    + TweenXPos  time=1 xPos="0=0 1=100"
)");
  Frames(5, 0.1);
  EXPECT_GT(At("Bob").transform.localPosition().y, 20);
  Frames(10, 0.1);
  EXPECT_EQ(At("Slide").transform.localPosition().x, 105);
  for (const char* name : {"Bob", "Slide"}) {
    At(name).SetActive(false);
    EXPECT_EQ(At(name).transform.localPosition(), Vec3(5, 0, 0));
  }
}

TEST_F(TimedEffects, ColourPicturesAndShowHiddenEnds) {
  MakeOnCanvas(R"(  Image Picture  size=90,90 color=#ff8000
    + UIGreyScale_Tint
  ScrollView List  size=500,100 axis=horizontal
    + UIScrollAnimateShowContent  animationDuration=1
    Object Content  at=tallLeft pivot=0,1 size=800,0
)");
  Image& picture = *At("Picture").Get<Image>();
  UIGreyScale_Tint& tint = *At("Picture").Get<UIGreyScale_Tint>();
  Colour own = picture.color();
  tint.SetEffectFactor(2);  // is limited to 1
  EXPECT_NEAR(picture.color().r, (own.r + own.g + own.b) / 3, 0.001);
  EXPECT_EQ(picture.color().r, picture.color().b);
  tint.SetEffectFactor(0);
  EXPECT_EQ(picture.color(), own);

  ScrollView& scroll = *At("List").Get<ScrollView>();
  Frames(9, 0.1);
  EXPECT_GT(scroll.position().x, 0.7f);
  Frames(12, 0.1);
  EXPECT_EQ(scroll.position().x, 0);
}
