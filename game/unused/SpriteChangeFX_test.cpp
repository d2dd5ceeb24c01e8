#include "game/unused/SpriteChangeFX.h"

#include "game/battle-view/ArenaTest.h"
#include "game/battle-view/effects/FXController.h"
#include "game/figures/monsters/AnimationEventListener.h"
#include "game/figures/monsters/SecondarySprites.h"
#include "game/unused/classes.h"

TEST(SpriteChangeFX, ShowsAnotherPictureUntilItEnds) {
  TestGameData data;
  ArenaTest arena(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {claws})}),
                  BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {claws})}));
  RegisterUnused();
  MonsterView& own = arena.Figure(0);
  auto pictures = own.object->AllBelow<AnimationEventListener>();
  auto shown = [&] { return pictures[1]->object->Child("Sprite")->Get<SpriteRenderer>()->sprite(); };
  Asset<Sprite> usual = shown(), statue = Assets().Now<Sprite>("effects/pow_Rock");
  for (AnimationEventListener* picture : pictures) {
    auto& others = picture->object->Add<SecondarySprites>();
    others.names = {"Statue"}, others.sprites = {statue};
  }
  Ref<Object> made = arena.battle.world.Instantiate(ReadTemplate("Object Turns\n  + SpriteChangeFX  SpriteName=Statue\n"));
  auto& effect = *made->Get<BaseFX>();
  effect.Begin(*own.object->Above<FXController>(), {&arena.battle.Seen(arena.battle.mine()), {}, 1, {}, {}}, false);
  EXPECT_EQ(shown(), statue);
  effect.OnStop();
  EXPECT_EQ(shown(), usual);
  ExpectLog("Trying to change to sprite Ghost");
  own.ChangeToSecondarySprite("Ghost");
  EXPECT_EQ(shown(), usual);
}
