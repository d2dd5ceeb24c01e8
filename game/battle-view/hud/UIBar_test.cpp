#include "game/battle-view/hud/UIBar.h"

#include "engine/objects/World.h"
#include "engine/testing/Testing.h"
#include "game/battle-view/classes.h"
#include "game/data/TestGameData.h"
#include "game/ui/framework/classes.h"

/// If a client comes back, its bars are filled before they are switched on.
TEST(UIBar, ADamagedMonsterAppearsWithoutANewLoss) {
  TestGameData data;
  RegisterUiFramework();
  RegisterBattleView();
  World world;
  Ref<Object> bar = world.Instantiate(Assets().Now<TemplateData>("battle/LifeBar"), nullptr, [](Object& made) {
    made.SetActive(false);
    made.Get<UIBar>()->Init([] { return UIBar::Amount{10, 54}; });
  });
  bar->SetActive(true);
  world.Frame(0.02);
  EXPECT_EQ(bar->Find("Trail")->Get<Image>()->fillAmount(), 0);
}
