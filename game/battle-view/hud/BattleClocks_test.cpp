#include "game/battle-view/hud/BattleClocks.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "game/battle-view/ArenaTest.h"
#include "game/battle-view/classes.h"
#include "game/ui/framework/classes.h"
#include "localworld/battles/BattleFixture.h"

TEST(UIConnectionIcon, TellsThatTheArenaIsSilent) {
  TestGameData data;
  RegisterUiFramework();
  RegisterBattleView();
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {101})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {101})}));
  Ref<Object> sign = battle.world.Instantiate(ReadTemplate("Object Sign\n  + CanvasGroup  alpha=0\n  + UIConnectionIcon\n"));
  sign->Get<UIConnectionIcon>()->Initialize(battle.room->battle());
  battle.Pass(3);
  EXPECT_EQ(sign->Get<CanvasGroup>()->alpha(), 0);
  for (int i = 0; i < 10; i++) battle.world.Frame(0.3);  // only the clients' frames go on, and the server makes no steps
  EXPECT_EQ(sign->Get<CanvasGroup>()->alpha(), 1);
  battle.Pass(0.2f);
  EXPECT_EQ(sign->Get<CanvasGroup>()->alpha(), 0);
}

TEST(UIWaitingForPlayersCountdown, LeavesThePlayersCastBarFree) {
  TestGameData data;
  ArenaTest arena(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {claws})}),
                  BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {claws})}));
  Ref<Object> canvas = arena.battle.world.Instantiate(Assets().Now<TemplateData>("battle/BattleCanvas"));
  arena.battle.Pass(3);  // Ben's client has never come
  const Object &away = *canvas->Find("Away"), &bar = *canvas->Find("Mine")->Find("attackBar");
  ASSERT_TRUE(away.IsActive());
  EXPECT_TRUE(Overlap(ArenaTest::AreaOf(away), ArenaTest::AreaOf(bar)).IsEmpty());
}
