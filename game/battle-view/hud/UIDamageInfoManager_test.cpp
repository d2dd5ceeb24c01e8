#include "game/battle-view/hud/UIDamageInfoManager.h"

#include "game/battle-view/ArenaTest.h"

TEST(UIDamageInfoManager, ShowsThatACastIsBrokenBesideTheNumber) {
  constexpr int uppercut = 13, hydroBeam = 109;
  TestGameData data;
  ArenaTest arena(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {hydroBeam})}),
                  BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {uppercut})}));
  BattleFixture& battle = arena.battle;
  Object& canvas = *battle.world.Instantiate(Assets().Now<TemplateData>("battle/BattleCanvas"));
  for (size_t side : {0, 1}) battle.monster(side).GainEnergy(*battle.monster(side).GetSkill(0), 50);
  ASSERT_TRUE(battle.room->player(1).UseSkill(0, 0, 0));
  battle.Pass(0.5f);
  ASSERT_TRUE(battle.room->player(0).UseSkill(0, 1, 0));
  Object& numbers = *canvas.Find("MyNumbers");
  ASSERT_TRUE(battle.PassUntil([&] { return numbers.AllBelow<UIDamageMarker>().size() == 2; }));
  battle.Pass(0.2f);
  std::vector<Area> shown;
  for (UIDamageMarker* marker : numbers.AllBelow<UIDamageMarker>()) shown.push_back(ArenaTest::AreaOf(*marker->object));
  EXPECT_TRUE(Overlap(shown.at(0), shown.at(1)).IsEmpty());
}
