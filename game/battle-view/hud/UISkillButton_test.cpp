#include "game/battle-view/hud/UISkillButton.h"

#include "engine/animation/Animation.h"
#include "engine/testing/Await.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/battle-view/classes.h"
#include "game/ui/framework/classes.h"
#include "game/ui/framework/layer/Tooltips.h"
#include "localworld/battles/BattleFixture.h"

/// A monster whose skills are forbidden is followed by one with an empty slot.
TEST(UISkillButton, NothingOfTheLastMonsterStays) {
  TestGameData data;
  RegisterAnimation();
  RegisterUiFramework();
  RegisterBattleView();
  constexpr int Claws = 101, YarnBall = 102;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, YarnBall}),
                                                   BattleFixture::Monster("Kiblin", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  Input input(battle.world);
  Cameras cameras(battle.world);
  Canvases canvases(battle.world, input);
  Ref<Object> row = battle.world.Create("Skills");
  std::vector<UISkillButton*> buttons;
  for (int slot : {0, 1}) {
    buttons.push_back(
        battle.world.Instantiate(Assets().Now<TemplateData>("battle/SkillButton"), row.Get())->Get<UISkillButton>());
    ASSERT_EQ(buttons.back()->SkillIndex(), slot);
    buttons.back()->Init(battle.me());
  }
  auto hasCross = [&](size_t slot) { return buttons[slot]->object->Child("Cross")->IsActive(); };
  battle.mine().Buffs().Add(*battle.theirs().GetSkill(0), BuffDef::GenerateIdFromName("Stun"));
  battle.Pass(0.3f);
  EXPECT_TRUE(hasCross(1));
  battle.world.Create("PermanentUIRoot");
  Await(UITooltipSystem::Show(row, {}, "Its turbo is ready soon.", PositionMode::Top, {}));
  EXPECT_TRUE(battle.world.First<Tooltip>());
  battle.mine().SetHP(0);
  ASSERT_TRUE(battle.PassUntil([&] { return !buttons[1]->Skill(); }));
  EXPECT_FALSE(hasCross(1));
  EXPECT_FALSE(battle.world.First<Tooltip>());
}
