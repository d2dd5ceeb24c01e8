#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/ui/framework/widgets/MovingEffects.h"

namespace {
struct ProgressBarTest : testing::Test {
  Client client;
  Ref<Object> made;
  UIAnimatedProgressBar* bar = nullptr;
  ProgressBarTest() {
    RegisterClasses<UIAnimatedProgressBar, UIEffectJumpAnimation>();
    made =
        client.world.Instantiate(ReadTemplate("Canvas Canvas\n"
                                              "  Slider Bar  fill=Fill\n"
                                              "    + UIAnimatedProgressBar  bar=Fill valueText=Text icon=Icon\n"
                                              "    Image Icon\n      + UIEffectJumpAnimation\n"
                                              "    Image Fill\n"
                                              "    Label Text\n"));
    bar = made->Below<UIAnimatedProgressBar>();
  }
  /// Gives the bar's text after so many seconds.
  std::string After(double seconds) {
    for (; seconds > 0.001; seconds -= 0.1) client.world.Frame(0.1);
    return made->Below<Label>(true)->text();
  }
};
}  // namespace

TEST_F(ProgressBarTest, CountsPastItsEndAndDropsWhatComesMeanwhile) {
  bar->Initialize(90, 100, false, false);
  EXPECT_EQ(After(0.1), "90/100");
  bar->AddValue(20, 1, 0.5f);
  bar->AddValue(500, 1, 0);
  EXPECT_EQ(After(0.4), "90/100");
  EXPECT_EQ(made->Below<UIEffectJumpAnimation>()->EffectFactor(), 0);
  EXPECT_EQ(After(0.6), "100/100");
  EXPECT_EQ(made->Below<UIEffectJumpAnimation>()->EffectFactor(), 255) << "the next level can be had";
  EXPECT_EQ(After(1), "110/100");
  EXPECT_EQ(made->Below<Slider>()->value(), 1);
  bar->SetText("full");
  EXPECT_EQ(After(0.1), "full");
  bar->SetText("");
  EXPECT_EQ(After(0.1), "110/100");
}

TEST_F(ProgressBarTest, EndsWithAllThatWasAdded) {
  for (int amount = 1; amount < 200; amount++) {
    bar->Initialize(-1, 4, false, false);
    bar->AddValue(amount, 0.95f, 0);
    EXPECT_EQ(After(1), std::to_string(amount - 1) + "/4");
  }
}

TEST_F(ProgressBarTest, RestsWhileItIsOff) {
  made->Child("Bar")->SetActive(false);
  bar->Initialize(0, 10, false, false);
  bar->AddValue(10, 1, 0);
  EXPECT_EQ(After(0.5), "5/10");
  made->SetActive(false);
  After(3);
  made->SetActive(true);
  EXPECT_EQ(After(0.5), "10/10");
}

TEST_F(ProgressBarTest, KeepsItsSizeWhenTheNextOneCutsItShort) {
  bar->Initialize(0, 10, false, false);
  bar->AddValue(10, 1, 0);
  client.world.Frame(0.013);
  EXPECT_NE(bar->object->transform.localScale().x, 1) << "it trembles while it counts";
  bar->Initialize(0, 10, false, false);
  EXPECT_EQ(bar->object->transform.localScale().x, 1);
}
