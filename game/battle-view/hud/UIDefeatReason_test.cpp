#include "game/battle-view/hud/UIDefeatReason.h"

#include "engine/render/world/Cameras.h"
#include "engine/testing/Testing.h"
#include "game/base/classes.h"
#include "game/battle-view/classes.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/classes.h"
#include "localworld/battles/BattleFixture.h"

/// The most important reason must be told: three interrupted casts count more than the damage.
TEST(UIDefeatReason, NamesWhatDecided) {
  TestGameData data;
  RegisterBaseClasses();
  RegisterUiFramework();
  RegisterBattleView();
  Task<bool> texts = LocalizationManager::Instance().LoadLocalizationAssets();
  MainLoop::Get().RunUntil([&] { return texts.Done(); }, 30);
  constexpr int Claws = 101, YarnBall = 102;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {YarnBall})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws, YarnBall})}));
  Cameras cameras{battle.world};
  Ref<Object> end = battle.world.Instantiate(Assets().Now<TemplateData>("battle/EndScreen"));
  UIDefeatReason& reason = *end->Below<UIDefeatReason>(true);
  reason.Watch(battle.me(), *battle.Seen(battle.theirs()).OwnerPlayer());
  EXPECT_FALSE(reason.Show()) << "nothing has happened";
  auto told = [&] { return reason.Show() ? reason.object->Below<Label>(true)->text() : ""; };
  battle.mine().Hurt(*battle.theirs().GetSkill(1), 30, DamageFlags::FromSkill);
  battle.mine().Hurt(*battle.theirs().GetSkill(0), 10, DamageFlags::FromSkill);
  battle.Pass(0.2f);
  EXPECT_EQ(told(), GetLocalizedValueFormat("battle_reason_blows", GetLocalizedValue("Skill_YarnBall"), 30));
  for (int i = 0; i < 4; i++) battle.theirs().TellDodged(*battle.mine().GetSkill(0));
  battle.Pass(0.2f);
  EXPECT_EQ(told(), GetLocalizedValueFormat("battle_reason_missed", 4));
  for (int i = 0; i < 3; i++) battle.mine().Interrupt(*battle.theirs().GetSkill(0));
  battle.Pass(0.2f);
  EXPECT_EQ(told(), GetLocalizedValueFormat("battle_reason_interrupted", 3));
  EXPECT_TRUE(reason.Show(true));
  EXPECT_EQ(reason.object->Below<Label>(true)->text(), GetLocalizedValue("battle_reason_time"));
}
