#include "game/battle-view/effects/FXController.h"

#include "game/battle-view/ArenaTest.h"
#include "game/battle-view/effects/ConfusionFX.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/figures/monsters/AnimationEventListener.h"

namespace {
constexpr int emberShot = 105, fireBurst = 106, headbutt = 3, hydroBeam = 109, ignite = 57;

struct Effects : testing::Test, TestGameData, ArenaTest {
  Effects()
      : ArenaTest(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {emberShot, ignite, hydroBeam, claws}),
                                              BattleFixture::Monster("Puddlepup", {emberShot})}),
                  BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {headbutt, emberShot, claws, ignite})})) {}
  bool Use(Player& player, int slot) {
    player.Monster()->GainEnergy(*player.Monster()->GetSkill(0), 50);
    return player.UseSkill(slot, 0, 0);
  }
  bool ComeBack() {
    battle.client.Stop();
    battle.world.Destroy(view->object);
    battle.world.Frame(0.01);
    view = battle.world.Instantiate(Assets().Now<TemplateData>("arena/Arena"))->Get<BattleView>();
    battle.Enter();
    return battle.PassUntil([this] {
      WaitForWorkers();
      return view->HasMonsterViews();
    });
  }
  bool IsCalm() const { return battle.room->battle().Projectiles().empty() && Shown() == 0; }
};
}  // namespace

TEST_F(Effects, WhoComesBackSeesBothMonsters) {
  EXPECT_TRUE(ComeBack());
  for (MonsterController* monster : {&battle.mine(), &battle.theirs()})
    EXPECT_FALSE(view->ViewOf(battle.Seen(*monster))->figure().IsHidden());
}

TEST_F(Effects, WhoComesBackWhenAllIsOverIsToldHowItEnded) {
  battle.theirs().SetHP(0);
  ASSERT_TRUE(battle.PassUntil([this] { return battle.room->battle().CurrentState() == BattleStates::AFTERMATCH; }));
  int victories = 0;
  AnalyticsEvents().BattleFinished.Connect(battle.client, [&](bool won) { victories += won; });
  EXPECT_TRUE(ComeBack());
  EXPECT_EQ(victories, 1);
}

TEST_F(Effects, AShotIsCastFliesAndEndsAndNothingIsLeftOrMade) {
  size_t made = effects->pool().Count();
  ASSERT_TRUE(Use(battle.room->player(0), 0));
  battle.Pass(0.3f);
  EXPECT_GT(Shown(), 0u) << "the cast";
  ASSERT_TRUE(battle.PassUntil([this] { return !battle.room->battle().Projectiles().empty(); }));
  battle.Pass(0.15f);
  int shot = battle.room->battle().Projectiles()[0]->EntityId();
  ASSERT_TRUE(effects->ProjectileViewOf(shot));
  EXPECT_TRUE(battle.PassUntil([this] { return IsCalm(); }));
  EXPECT_EQ(effects->pool().Count(), made);
}

TEST_F(Effects, AnExplosionEndsWithAFlashIfItHurts) {
  auto data = std::make_shared<MonsterDataInBattle>(battle.mine().Data());
  data->SetSkill(0, fireBurst);
  battle.mine().ServerSetMonsterData(data);
  Template flash = Assets().Now<TemplateData>("effects/Hit@Fire");
  for (bool isDodged : {false, true}) {
    battle.Pass(3);
    ASSERT_TRUE(Use(battle.room->player(0), 0));
    ASSERT_TRUE(battle.PassUntil([this] { return battle.mine().CurrentStateTag() == StateTags::ATTACK; }));
    if (isDodged) battle.theirs().Buffs().Add(*battle.theirs().GetSkill(0), BuffDef::GenerateIdFromName("Dodge"));
    EXPECT_NE(battle.PassUntil([&] { return effects->pool().FindLent(flash) != nullptr; }), isDodged);
  }
}

TEST_F(Effects, AnInterruptedCastDropsItsEffectAtOnce) {
  ASSERT_TRUE(Use(battle.room->player(0), 2));
  battle.Pass(0.4f);
  EXPECT_GT(Shown(), 0u);
  battle.mine().Interrupt(*battle.theirs().GetSkill(0));
  battle.Pass(0.15f);
  EXPECT_EQ(Shown(), 0u);
}

TEST_F(Effects, WhatABuffShowsEndsWithItAlsoWhenTheMonsterLeaves) {
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Tailwind"));
  battle.theirs().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Burn"));
  battle.Pass(2);
  EXPECT_GE(Shown(), 2u);
  ASSERT_TRUE(battle.room->player(0).BeginChange(1));
  battle.Pass(6);
  EXPECT_EQ(battle.mine().Buffs().All().size(), 0u);
  EXPECT_TRUE(battle.PassUntil([this] { return IsCalm(); }));
}

TEST_F(Effects, NothingIsLeftAfterABattleWhateverWentOn) {
  battle.theirs().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Burn"));
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Tailwind"));
  ASSERT_TRUE(Use(battle.room->player(1), 1));  // a shot is flying
  ASSERT_TRUE(battle.PassUntil([this] { return !battle.room->battle().Projectiles().empty(); }));
  ASSERT_TRUE(Use(battle.room->player(0), 2));  // a cast has begun
  battle.Pass(0.1f);
  EXPECT_GE(Shown(), 3u);
  battle.theirs().SetHP(0);
  ASSERT_TRUE(battle.PassUntil([this] { return view->battle()->CurrentState() == BattleStates::AFTERMATCH; }));
  battle.Pass(4);  // effects on the ground need some seconds to end
  auto plays = [](Source* source) { return source->Playing() && source->sound && source->object->Above<BattleView>(); };
  EXPECT_EQ(std::ranges::count_if(battle.world.All<Source>(), plays), 1) << "one piece of music";
  EXPECT_EQ(Shown(), 0u);
  for (Particles* particles : battle.world.All<Particles>())
    EXPECT_TRUE(particles->object->Above<BattleView>()) << particles->object->LogName();
}

TEST_F(Effects, WhoeverDodgesIsSeenThreeTimes) {
  MonsterView& own = view->ViewOf(battle.Seen(battle.mine()))->figure();
  auto count = [&] {
    std::vector<SpriteRenderer*> pictures = battle.world.All<SpriteRenderer>(), below = own.object->AllBelow<SpriteRenderer>();
    auto seen = std::ranges::find(below, "Sprite", [](SpriteRenderer* each) { return each->object->name; });
    return seen == below.end() ? 0 : std::ranges::count(pictures, (*seen)->sprite(), &SpriteRenderer::sprite);
  };
  EXPECT_EQ(count(), 1);
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Dodge"));
  battle.Pass(0.3f);
  EXPECT_EQ(count(), 3);
  battle.Pass(1.5f);
  EXPECT_EQ(count(), 1);
}

/// A monster has pictures for both sides, and both play the same clips. Only the visible one may call for effects.
TEST_F(Effects, AMonstersClipsCallForEffectsOfItsSkill) {
  auto data = std::make_shared<MonsterDataInBattle>(battle.mine().Data());
  data->SetSkill(0, std::ranges::find(Tables().SkillDefs.AsList(), "Scare", &SkillDef::name)->id);
  battle.mine().ServerSetMonsterData(data);
  battle.Pass(0.5f);
  ASSERT_TRUE(Use(battle.room->player(0), 0));
  battle.Pass(0.4f);
  MonsterView& own = view->ViewOf(battle.Seen(battle.mine()))->figure();
  size_t before = Shown();
  for (AnimationEventListener* picture : own.object->AllBelow<AnimationEventListener>())
    picture->object->Call("OnAnimationEventProduced", "ScareTarget");
  EXPECT_GT(Shown(), before);
  size_t once = Shown() - before;
  own.AnimationEventProduced("ScareTarget");
  EXPECT_EQ(Shown() - before, 2 * once);
}

TEST_F(Effects, WhoStrikesLeapsTowardsTheEnemy) {
  auto place = [this](size_t side) { return cameras.main(view->object)->ToScreen(Figure(side).GetWorldSpaceCenter()).x; };
  for (size_t side : {0, 1}) {
    float before = place(side), enemy = place(1 - side);
    Figure(side).Do(MonsterMotion::Attack);
    battle.Pass(0.4f);
    EXPECT_GT((place(side) - before) * (enemy - before), 0) << side;
  }
}

TEST_F(Effects, AnAnimationIsAsFastAsItsMonsterCasts) {
  MonsterView& own = view->ViewOf(battle.Seen(battle.mine()))->figure();
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Tailwind"));
  battle.Pass(0.5f);
  float speed = battle.Seen(battle.mine()).Buffs().CastSpeed();
  ASSERT_NE(speed, 1);
  Ref<Object> made = battle.world.Instantiate(ReadTemplate("Object Turns\n  + PlayAnimationFX  matchSpeedWithState=CAST\n"));
  auto& effect = *made->Get<BaseFX>();
  effect.Begin(*own.object->Above<FXController>(), {&battle.Seen(battle.mine()), {}, 1, {}, {}}, false);
  EXPECT_EQ(own.GetAnimationSpeed(), speed);
  effect.OnStop();
  EXPECT_EQ(own.GetAnimationSpeed(), 1);
}

TEST_F(Effects, AFrozenBattleStandsStill) {
  ASSERT_TRUE(Use(battle.room->player(0), 2));
  battle.Pass(0.4f);
  view->battle()->FreezeBattle();
  battle.world.Frame(0.05);
  auto look = [this] {
    std::vector<float> left;
    for (Particles* particles : view->object->AllBelow<Particles>())
      for (const Particle& particle : particles->live()) left.push_back(particle.left);
    return left;
  };
  std::vector<float> before = look();
  ASSERT_FALSE(before.empty());
  for (int i = 0; i < 40; i++) battle.world.Frame(0.05);
  EXPECT_EQ(look(), before);
  view->battle()->UnfreezeBattle();
  for (int i = 0; i < 3; i++) battle.world.Frame(0.05);
  EXPECT_NE(look(), before);
}

TEST_F(Effects, AChargedBallGrows) {
  auto charge = [this] {
    battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("EnergyBlastCharge"));
    battle.Pass(0.3f);
    PooledEffect* ball = effects->pool().FindLent(Assets().Now<TemplateData>("effects/Orb@Ki"));
    return ball ? ball->object->Find("Ball")->Get<Particles>()->live().at(0).size : 0;
  };
  float first = charge();
  EXPECT_GT(first, 0);
  EXPECT_FLOAT_EQ(charge(), 1.5f * first);
}

TEST_F(Effects, AConfusedPlayersButtonsDriftAndComeBack) {
  battle.world.Instantiate(Assets().Now<TemplateData>("battle/BattleCanvas"));
  battle.Pass(1);
  Object& buttons = *battle.world.Named("SkillsPanel", true);
  auto places = [&buttons] {
    std::vector<Vec3> all;
    for (Object* button : buttons.Children()) all.push_back(button->transform.position());
    return all;
  };
  std::vector<Vec3> before = places();
  ASSERT_EQ(before.size(), 4u);
  battle.mine().Buffs().Add(*battle.theirs().GetSkill(0), BuffDef::GenerateIdFromName("Confusion"));
  battle.Pass(0.2f);
  std::vector<Vec3> soon = places();
  for (size_t i = 0; i < 4; i++) EXPECT_LT(glm::distance(soon[i], before[i]), 10) << "they drift, and don't jump";
  battle.Pass(2);
  EXPECT_NE(places(), soon);
  EXPECT_TRUE(battle.world.First<ConfusionPanel>());
  battle.mine().Buffs().Remove(BuffDef::GenerateIdFromName("Confusion"));
  battle.Pass(0.2f);
  EXPECT_EQ(places(), before);
  EXPECT_FALSE(battle.world.First<ConfusionPanel>());
}

TEST_F(Effects, EverySkillAndBuffHasOne) {
  for (const SkillDef& skill : Tables().SkillDefs.AsList()) {
    const SkillFXData* known = effects->GetSkillFxByName(skill.fxName);
    ASSERT_TRUE(known) << skill.name << " " << skill.fxName;
    EXPECT_TRUE(effects->SignOf(skill.icon)) << skill.name;
    for (const Template& effect : known->GetAssetRefs()) effects->pool().Prepare(effect, 1);
  }
  for (const BuffDef& buff : Tables().BuffDefs.AsList()) {
    const BuffFXData* known = effects->GetBuffFxByName(buff.fxName);
    if (known)
      for (const Template& effect : known->GetAssetRefs()) effects->pool().Prepare(effect, 1);
    else
      EXPECT_TRUE(effects->GetSkillFxByName(buff.fxName)) << buff.name << " " << buff.fxName;
  }
}

TEST_F(Effects, WhatIsLentIsLentOnceAlsoWhileItIsSwitchedOff) {
  Template effect = Assets().Now<TemplateData>("effects/Hit@Fire");
  EffectPool& pool = effects->pool();
  PooledEffect &first = pool.Lend(effect), &second = pool.Lend(effect);
  EXPECT_NE(&first, &second);
  pool.GiveBack(first);
  EXPECT_EQ(&pool.Lend(effect), &first);
}
