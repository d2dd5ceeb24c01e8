#include "game/unused/Beam.h"

#include "game/unused/BeamSkillFXData.h"
#include "game/unused/UnusedTest.h"
#include "localworld/battles/BattleFixture.h"

TEST(Beam, KnowsWhomItTouchesUntilItsCasterFalls) {
  TestGameData data;
  BattleFixture fixture(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {105})}),
                        BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {3})}));
  Battle& battle = fixture.room->battle();
  MonsterController &caster = fixture.mine(), &target = fixture.theirs();
  BattleEntity& body = battle.entities.Create(CollisionType::PROJECTILE, SphereEntity{1}, Vec3(0));
  BeamMessage message{.caster = caster.netId(), .target = target.netId(), .skillId = 105, .boundEntityId = body.id};

  BattleBeams beams;
  beams.AddBeam(Beam::FromMessage(battle, message));
  const Beam& beam = *beams.Beams().front();
  BattleEntity& touched = target.Body().Box();
  body.CollisionEnter(&touched, Vec3(0));
  ASSERT_EQ(beam.CollidingMonsters().size(), 1u);
  EXPECT_EQ(beam.CollidingMonsters().front(), &target);
  body.CollisionExit(&touched);
  EXPECT_TRUE(beam.CollidingMonsters().empty());

  beams.DestroyBeamsFromMonster(target);
  EXPECT_EQ(beams.Beams().size(), 1u);
  beams.DestroyBeamsFromMonster(caster);
  EXPECT_TRUE(beams.Beams().empty());

  message.skillId = -1;
  ExpectLog("Dropped beam");
  EXPECT_FALSE(Beam::FromMessage(battle, message));
}

TEST_F(UnusedTest, ABeamsEffectsAreLoadedWithThoseOfItsSkill) {
  Make("Object Root\n  + BeamSkillFXData\n");
  auto& effects = *root->Get<BeamSkillFXData>();
  effects.bodyPrefabRef = effects.castEnterRefs.emplace_back(ReadTemplate("Object Light\n"));
  EXPECT_EQ(effects.GetAssetRefs().size(), 2u);
}
