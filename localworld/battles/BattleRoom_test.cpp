#include "localworld/battles/BattleRoom.h"

#include <fmt/format.h>

#include "engine/net/NetRole.h"
#include "engine/net/WireSample.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/battle/KnownSkills.h"
#include "game/data/MonsterRepair.h"
#include "localworld/TestWorld.h"
#include "localworld/backend/LocalBots.h"
#include "localworld/battles/BattleFixture.h"
#include "localworld/battles/Bot.h"
#include "localworld/battles/Rewards.h"

namespace {
constexpr int Claws = 101, YarnBall = 102;

struct Sleeper : Mind {
  using Mind::Mind;
  void Tick(float) override {}
};

/// Lets two bots fight to the end. Returns a text with all events.
std::string Fight(uint64_t seed) {
  TestGameData data;
  Random random(seed);
  std::vector<int> levels(5, 5);
  Combatant first = MakeBot(levels, random), second = MakeBot(levels, random);
  BattleFixture battle(std::move(first), std::move(second), seed);
  std::string story;
  for (size_t side : {0, 1})
    battle.monster(side).EventDamageReceived.Connect(battle.server, [&, side](const DamageEventData& event) {
      story += fmt::format("{:.2f} {} {}\n", battle.room->battle().CurrentBattleTime(), side, event.Text());
    });
  for (int i = 0; i < 5000 && !battle.room->battle().CurrentBattleResult(); i++) battle.Pass(BattleRoom::tick);
  EXPECT_TRUE(battle.room->battle().CurrentBattleResult());
  return story + fmt::format("{:.1f} s, {} and {} knocked out", battle.room->battle().TimeFought(), battle.room->KnockOutsOf(0),
                             battle.room->KnockOutsOf(1));
}
}  // namespace

/// Tests with a certain delay on the way to the server.
void PressAndStrike(BattleFixture::MakeTransport transport, double delay) {
  SCOPED_TRACE(delay);
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}), 1, transport);
  MonsterController &mine = battle.Seen(battle.mine()), &theirs = battle.Seen(battle.theirs());
  battle.Pass(3);  // so that there is enough energy
  std::string story;
  mine.OnStateChangedEvent.Connect(battle.client, [&](StateTags state, MonsterController&) {
    story += NameOf(state);
    story += ' ';
  });
  theirs.EventDamageReceived.Connect(battle.client, [&](const DamageEventData& event) { story += event.Text() + " "; });
  battle.me().DoSkill(0);
  battle.Pass(0.05f);
  EXPECT_EQ(mine.CurrentStateTag(), StateTags::CAST);
  ASSERT_TRUE(battle.PassUntil([&] { return theirs.CurHP() < theirs.MaxHP() && mine.CurrentStateTag() == StateTags::IDLE; }));
  EXPECT_EQ(story, "CAST MOVE ATTACK 16 IDLE ");
  battle.Pass(2);
  EXPECT_EQ(battle.Difference(delay), "");
}

TEST(BattleRoom, APressedSkillCastsAtOnceAndStrikes) {
  PressAndStrike([] { return MakeMemoryTransport(); }, 0);
  PressAndStrike([] { return MakeMemoryTransport(0.25); }, 0.25);
}

TEST(BattleRoom, WhoComesBackFindsTheSameBattle) {
  TestGameData data;
  BattleFixture battle(
      BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {YarnBall}), BattleFixture::Monster("Fluffin", {Claws})}),
      BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Tailwind"));
  battle.Pass(3);
  battle.client.Stop();
  battle.Pass(1);
  battle.theirs().Hurt(*battle.mine().GetSkill(0), 10);
  battle.Enter();
  battle.me().DoSkill(0);
  ASSERT_TRUE(battle.PassUntil([&] { return battle.theirs().CurHP() < battle.theirs().MaxHP() - 10; }));
  battle.Pass(2);
  EXPECT_EQ(battle.Difference(), "");
  EXPECT_EQ(battle.Seen(battle.mine()).Buffs().All().size(), 1u);
  EXPECT_EQ(battle.me().MonsterTeam().NumMonstersAlive(), 2);
}

TEST(BattleRoom, TheGamesOwnPlayersWaitForWhoIsAway) {
  TestGameData data;
  Combatant bot = BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})});
  bot.info.isBot = true;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}), std::move(bot));
  battle.client.Stop();
  battle.Pass(8);  // an attack that has begun still hits
  int health = battle.mine().CurHP();
  float time = battle.room->battle().CurrentBattleTime(), energy = battle.mine().CurMP();
  battle.Pass(52);
  EXPECT_EQ(battle.mine().CurHP(), health);
  EXPECT_EQ(battle.room->battle().CurrentBattleTime(), time) << "or whoever is ahead would pull the plug";
  EXPECT_EQ(battle.mine().CurMP(), energy);
  battle.Enter();
  EXPECT_TRUE(battle.PassUntil([&] { return battle.mine().CurHP() < health; }));
}

TEST(BattleRoom, WhoIsLeftAloneHearsHowLongItWaits) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  Player& ben = dynamic_cast<Player&>(*battle.client.Find(battle.room->player(1).netId()));
  NetClient bens(battle.world);
  battle.Enter(bens, 1);
  battle.Pass(3);
  EXPECT_EQ(ben.mSecondsAwaited, -1);
  bens.Stop();
  Role().clientActive = true;  // Ann's client still runs in this process
  battle.Pass(10);
  EXPECT_NEAR(ben.mSecondsAwaited, 65, 1);
  battle.Pass(68);
  EXPECT_EQ(battle.room->battle().CurrentBattleResult(), BattleResult::Team_0_Won);
}

TEST(BattleRoom, OnlyAnInfiniteBattleOutlivesItsClock) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  for (size_t side : {0, 1}) battle.room->SetMind(side, Make<Sleeper>(battle.room->player(side)));
  battle.room->battle().IsInfiniteBattle = true;
  battle.Pass(BattleRoom::battleSeconds + 1);
  EXPECT_TRUE(battle.room->battle().IsFighting());
  battle.room->battle().IsInfiniteBattle = false;
  battle.Pass(BattleRoom::tick);
  EXPECT_TRUE(battle.room->battle().CurrentBattleResult());
  EXPECT_EQ(battle.theirs().Hurt(*battle.mine().GetSkill(0), 1000), 0) << "or the winner would have nobody left";
}

TEST(BattleRoom, BlowsHurtTwiceAsMuchWhileTheClockIsRed) {
  TestGameData data;
  for (auto kind : {BattleRoom::Kind::Match, BattleRoom::Kind::Lesson}) {
    BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                         BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
    battle.room->kind = kind;
    for (size_t side : {0, 1}) battle.room->SetMind(side, Make<Sleeper>(battle.room->player(side)));
    const SkillControllerBase& claws = *battle.mine().GetSkill(0);
    battle.Pass(134);
    EXPECT_EQ(battle.theirs().Hurt(claws, 10), 10);
    battle.Pass(2);
    EXPECT_EQ(battle.theirs().Hurt(claws, 10), kind == BattleRoom::Kind::Match ? 20 : 10) << "lessons stay gentle";
    EXPECT_EQ(battle.mine().Hurt(claws, 10), 10) << "what it gives away itself";
  }
}

/// The turbo of an impatient monster is ready for ten seconds only, and a battle begins with little energy.
TEST(BattleRoom, TheImpatientCanPayForTheirTurboInTime) {
  TestGameData data;
  for (const StyleLearningDef& learned : Tables().StyleLearningDefs) {
    if (Tables().BattleStyleDefs[learned.StyleId]->name != "ImpatientStyle") continue;
    auto monster = BattleFixture::Monster(Tables().MonsterDefs[learned.MonsterRaceID]->name, {}, learned.MinLevel);
    AssignDefaultSkills(*monster);
    monster->styleID = learned.StyleId;
    BattleFixture battle(BattleFixture::Side("Ann", {monster}),
                         BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
    EXPECT_TRUE(battle.PassUntil([&] { return battle.mine().CanUseSkill(3); })) << learned.MonsterRaceID;
  }
}

TEST(BattleRoom, ClientsAreToldHowLongAChangeTakes) {
  Json values = ParseJson(ReadFile("localworld/title/Values.json")).json;
  EXPECT_EQ(values["Config"]["GAMEPLAY_CONFIG"]["TOTAL_CHANGE_TIME"].AsText(), fmt::format("{}", BattleRoom::changeSeconds));
}

TEST(BattleRoom, WhoIsKnockedOutStaysSoOnTheBench) {
  TestGameData data;
  BattleFixture battle(
      BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws}), BattleFixture::Monster("Fluffin", {Claws})}),
      BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  battle.mine().SetHP(0);
  ASSERT_TRUE(battle.PassUntil([&] { return battle.mine().CurHP() > 0 && battle.mine().CurrentStateTag() == StateTags::IDLE; }));
  EXPECT_EQ(battle.mine().Data().nickName.text(), battle.Seen(battle.mine()).Data().nickName.text());
  EXPECT_EQ(battle.me().MonsterTeam().NumMonstersAlive(), 1);
  EXPECT_EQ(battle.me().CanChangeMonster(4), ChangeAvailability::DEAD);
}

TEST(BattleRoom, ARefusedPressEndsQuietly) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  battle.Pass(3);
  battle.mine().RemoveMP(100);  // so the client tries a skill that the server refuses
  battle.me().DoSkill(0);
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Seen(battle.mine()).CurrentStateTag(), StateTags::IDLE);
  EXPECT_NEAR(battle.Seen(battle.mine()).CurMP(), battle.mine().CurMP(), 0.1f);
}

TEST(BattleRoom, ARefusedPressLeavesCopiesAsTheyAre) {
  constexpr int Echo = 35, Copycat = 34;
  TestGameData data;
  for (int copying : {Echo, Copycat})
    for (int pressed : {1, 2}) {  // the copy itself, and another skill
      SCOPED_TRACE(fmt::format("skill {}, slot {}", copying, pressed));
      BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, copying, YarnBall}),
                                                       BattleFixture::Monster("Gustling", {Claws, Echo})}),
                           BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
      battle.Pass(3);
      for (size_t side : {0, 1}) {
        ASSERT_TRUE(battle.room->player(side).UseSkill(0, int(1 - side), 0));
        battle.Pass(5);
      }
      battle.mine().RemoveMP(100);  // so the client tries a skill that the server refuses
      battle.me().DoSkill(pressed);
      battle.Pass(0.1f);
      ASSERT_EQ(battle.Seen(battle.mine()).CurrentStateTag(), StateTags::CAST);
      battle.Pass(0.5f);
      EXPECT_EQ(battle.Seen(battle.mine()).GetSkill(1)->SkillID(), Claws);
      battle.mine().Hurt(*battle.theirs().GetSkill(0), 1000);
      battle.Pass(5);
      EXPECT_EQ(battle.Seen(battle.mine()).GetSkill(1)->SkillID(), Claws) << "an echo of who fought before";
    }
}

TEST(BattleRoom, ARefusedPressLeavesABeamLoaded) {
  TestGameData data;
  int blast = std::ranges::find(Tables().SkillDefs.AsList(), "EnergyBlast", &SkillDef::name)->id;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws, blast})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  auto isLoaded = [](const MonsterController& monster) {
    return monster.GetSkill(1)->SkillDefinition()->name == "EnergyBlastBeam";
  };
  battle.Pass(2);
  battle.me().DoSkill(1);
  ASSERT_TRUE(battle.PassUntil([&] { return isLoaded(battle.mine()); }));
  battle.Pass(0.1f);
  battle.mine().RemoveMP(60);  // so the client tries a skill that the server refuses
  battle.me().DoSkill(0);
  battle.Pass(0.5f);
  EXPECT_TRUE(isLoaded(battle.mine()) && isLoaded(battle.Seen(battle.mine())));
}

TEST(BattleRoom, WhoComesBackFindsWhatWasBorrowed) {
  constexpr int Borrow = 36;
  TestGameData data;
  int phoenix = std::ranges::find(Tables().SkillDefs.AsList(), "Phoenix", &SkillDef::name)->id;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Thunderox", {Claws, -1, -1, phoenix}),
                                                   BattleFixture::Monster("Psychora", {Claws, -1, -1, Borrow})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  battle.room->player(0).BeginChange(1);
  battle.client.Stop();
  ASSERT_TRUE(battle.PassUntil([&] { return battle.mine().CurrentStateTag() == StateTags::SPAWN; }));
  battle.Enter();
  battle.Pass(3);
  EXPECT_EQ(battle.mine().GetSkill(3)->SkillID(), phoenix);
  EXPECT_EQ(battle.Seen(battle.mine()).GetSkill(3)->SkillID(), phoenix);
}

TEST(BattleRoom, LiesOfAClientChangeNothing) {
  TestGameData data;
  int arrow = std::ranges::find(Tables().SkillDefs.AsList(), "CriticalArrow", &SkillDef::name)->id;
  BattleFixture battle(
      BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {arrow}), BattleFixture::Monster("Fluffin", {Claws})}),
      BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  battle.Pass(4);  // so that there is enough energy
  constexpr int least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
  for (int index : {least, -1, 1, 3, 4, 5, most}) {  // in these slots there is no skill or monster
    battle.me().Command(&Player::CmdUseSkill, index, ~index, 0.0f);
    battle.me().Command(&Player::CmdSwapMonster, index, 0);
    battle.me().Command(&Player::CmdSwapMonster, 1, index + (index == 1));
    if (index != 1) battle.me().Command(&Player::CmdChangeMonster, index);
  }
  battle.Pass(1);
  EXPECT_EQ(battle.mine().CurrentStateTag(), StateTags::IDLE);
  EXPECT_EQ(battle.room->player(0).MonsterTeam().GetMonster(1)->nickName.text(), "Fluffin");
  for (float timer :
       {0.0f, std::numeric_limits<float>::quiet_NaN(), -1e30f, 1e30f}) {  // a normal tap, and three with impossible times
    battle.me().Command(&Player::CmdUseSkill, 0, 0, timer);
    battle.Pass(0.2f);
  }
  battle.Pass(5);
  EXPECT_EQ(battle.theirs().CurHP(), battle.theirs().MaxHP()) << "the second tap came much too early, whatever it says";
  EXPECT_EQ(battle.Fault(), "");
  EXPECT_EQ(battle.Difference(), "");
}

/// Calls a client's functions with random data, before it knows the monsters and after that.
TEST(BattleRoom, LiesOfAServerThrowNobodyOut) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  ExpectLog("");
  for (const char* made : {"Prefabs/Battle", "Prefabs/Player", "Prefabs/Monster"}) {
    NetObject& bare = *battle.server.Spawn(Assets().Now<TemplateData>(made));
    battle.server.Show(bare, *battle.server.Connections().front());
  }
  battle.Pass(0.2f);
  for (uint32_t seed = 1; seed <= 40; seed++)
    for (NetObject* object : battle.client.Objects())
      for (const NetCall& call : object->netClass().calls) {
        if (call.kind == NetCallKind::Command) continue;
        ByteWriter arguments;
        call.writeSample(seed, arguments);
        Bytes bytes = arguments.Take();
        ByteReader reader(bytes);
        try {
          call.run(*object, reader);
        } catch (const std::exception&) {  // the client catches these, too
        }
        if (seed % 10 == 0) battle.world.Frame(0.05);
      }
  battle.Pass(5);
}

/// Sends a client random messages about objects that exist.
TEST(BattleRoom, MadeUpMessagesThrowNobodyOut) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Puddlepup", {Claws})}));
  ExpectLog("");
  battle.mine().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("Tailwind"));
  battle.Pass(0.2f);
  uint32_t mine = battle.mine().netId(), theirs = battle.theirs().netId(), place = battle.room->battle().netId();
  int box = battle.mine().Body().Box().id, buff = battle.mine().Buffs().All()[0]->EffectorId();
  for (uint32_t seed = 1; seed <= 300; seed++) {
    SampleSource source(seed);
    auto tell = [&](auto message, auto aim) {
      FillSample(message, source);
      aim(message);
      battle.server.SendToAll(message);
    };
    tell(SyncMonsterStatsMessage(), [&](auto& message) { message.monsterControllerNetId = mine; });
    tell(SkillMessageBase(), [&](auto& message) { message.OwnerMonsterControllerNetId = mine, message.SkillControllerId = 0; });
    tell(BuffMessageBase(), [&](auto& message) { message.OwnerMonsterControllerNetId = mine, message.buffId = buff; });
    tell(BattleEntityMessage(), [&](auto& message) { message.id = box, message.battleId = place; });
    tell(ProjectileMessage(), [&](auto& message) {
      message.projectile.caster = mine, message.projectile.target = theirs;
      message.projectile.effectorId = Claws;
    });
    battle.world.Frame(0.05);
  }
  battle.Pass(5);
}

TEST(Combatant, APlayersMonstersAreAsStrongAsTheGamesOwn) {
  TestGameData data;
  LocalPlayer player;
  player.inventory.emplace_back();
  player.inventory[0].ItemId = "Monster_1";
  player.inventory[0].ItemInstanceId = "mine";
  player.inventory[0].ItemClass = "Monster";
  player.inventory[0].CustomData["Level"] = "5";
  Random random(1);
  std::shared_ptr<MonsterDataInBattle> own = CombatantFor(player).team.GetMonster(0),
                                       theirs = BotsMonster(*Tables().MonsterDefs["1"], 5, random);
  ASSERT_TRUE(own);
  EXPECT_GT(own->attributeLevels[Attribute::Fire].baseValue, 0);
  EXPECT_EQ(own->attributeLevels[Attribute::Fire].baseValue, theirs->attributeLevels[Attribute::Fire].baseValue);
  EXPECT_EQ(own->maxHP, theirs->maxHP);
  for (auto& monster : MakeBot(std::vector<int>(5, 1), random).team.monsters)
    EXPECT_EQ(GetAmountOfPreevosFromMonster(monster->monsterRaceID), 0) << "nobody has evolved at level 1";
}

TEST(Combatant, LikeTeamsMeet) {
  TestGameData data;
  Random random(1);
  MonsterTeamInBattle team = MakeBot({3, 5, 4}, random).team;
  EXPECT_TRUE(AreAlike(team, MakeBot({4, 4, 5}, random).team));
  EXPECT_FALSE(AreAlike(team, MakeBot({5, 5, 5}, random).team)) << "one level more wins two battles of three";
  EXPECT_FALSE(AreAlike(team, MakeBot({4, 4, 4, 4}, random).team));
  EXPECT_EQ(LevelsOf(MakeBot({10, 2, 10}, random).team), (std::vector{7, 7, 8})) << "a bot has no favourite";
  EXPECT_EQ(LevelsAgainst(team, 0).size(), 2u) << "first battles are short";
  EXPECT_EQ(LevelsAgainst(team, 1000).size(), 3u);
}

TEST(Rewards, NobodyFallsBackOutOfAnArena) {
  TestGameData data;
  int gate = Tables().RankDefs[2]->minRankPoints;
  EXPECT_EQ(VerdictFor({.lost = true, .fame = gate + 3, .othersFame = gate + 3}).fameChange, -3);
  EXPECT_EQ(VerdictFor({.won = true, .fame = gate, .othersFame = gate, .againstBot = true}).fameChange, 15);
}

TEST(Rewards, BothSidesOfABattleAreCounted) {
  TestGameData data;
  TestWorld world;
  LocalPlayer& player = world->backend.players.Create();
  world->backend.Grant(player, "Monster_1");
  LocalPlayer& bot = *world->backend.players.Find(world->backend.players.Bots().begin()->first);
  int fame = bot.statistics[FAME_KEY];
  std::string race = FormAt(1, *Tables().MonsterDefs[Replace(bot.inventory[0].ItemId, "Monster_", "")], Tables()).monsterRaceID;
  auto usage = [&](LocalPlayer& of, const std::string& monster) {
    return ParseJson(of.ReadOnlyData(MONSTER_USAGE_KEY)).json[monster];
  };
  int lost = int(*usage(bot, race)["lose"].AsWhole());

  Random random(1);
  Combatant opponent = CombatantFor(bot, {1}, random);
  opponent.info.playerFame = uint32_t(fame);
  BattleFixture battle(CombatantFor(player), std::move(opponent));
  battle.Pass(1);
  battle.room->player(1).SetState(Player::States::DISCONNECTED);  // the player gives up
  battle.Pass(1);
  BattleRewardData amongFriends = GiveReward(world->backend, *battle.room, 0, true);
  EXPECT_EQ(amongFriends.gold + amongFriends.famePoints + amongFriends.koCount, 0) << "the menu would count them in";
  for (size_t side : {0, 1}) GiveReward(world->backend, *battle.room, side, false);
  EXPECT_EQ(usage(player, "1")["win"], Json(1));
  EXPECT_EQ(usage(bot, race)["lose"], Json(lost + 1));
  EXPECT_GT(player.statistics[FAME_HIDDEN_KEY], 0) << "which the ranking goes by";
  EXPECT_LT(bot.statistics[FAME_HIDDEN_KEY], fame);
}

TEST(Rewards, ASeasonsEndDuringABattleCounts) {
  TestWorld world;
  LocalPlayer& player = world->backend.players.Create();
  player.statistics[FAME_KEY] = 1000;
  Verdict verdict = VerdictFor({.won = true, .fame = 1000, .othersFame = 1000});
  player.statistics[FAME_KEY] = 300;
  Pay(world->backend, &player, verdict);
  EXPECT_EQ(player.statistics[FAME_KEY], 330);
}

TEST(Combatant, NoneOfTheGamesOwnIsHelpless) {
  TestGameData data;
  for (uint64_t seed = 1; seed <= 20; seed++) {
    Random random(seed);
    for (auto& monster : MakeBot({1, 3, 5, 8, 10}, random).team.monsters) {
      const SkillDef* attack = Tables().SkillDefs[monster->GetSkill(0)];
      ASSERT_TRUE(attack) << monster->nickName.text();
      EXPECT_TRUE(attack->HasAITag("attack") && attack->mpCost <= 3) << monster->nickName.text() << " " << attack->name;
    }
  }
}

TEST(Bot, IsAsGoodAsItsFame) {
  TestGameData data;
  EXPECT_EQ(Bot::GradeForFame(0), 0);
  EXPECT_EQ(Bot::GradeForFame(1000), Bot::middle);
  EXPECT_EQ(Bot::GradeForFame(100'000), Bot::grades - 1);
  for (int fame = 0; fame < 3000; fame += 15) {  // the fame for one victory
    float step = Bot::GradeForFame(fame + 15) - Bot::GradeForFame(fame);
    EXPECT_TRUE(step >= 0 && step <= 0.1f) << fame;
  }
  EXPECT_FLOAT_EQ(Bot::Grade(1.5f).sees, (Bot::Grade(1).sees + Bot::Grade(2).sees) / 2);
}

/// How often a monster jumps if it is attacked five times with this skill. Its bot sees every attack, and jumping is all that it
/// can do.
int JumpsAgainst(int attack) {
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {attack})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Fluffin", {KnownSkills::HighJump})}));
  Random random(1);
  Owned<Bot> bot = Make<Bot>(battle.room->player(1), random, BotGrade{0.25f, 0.5f, 1, 0, 0, 0});
  int jumps = 0;
  battle.theirs().OnStateChangedEvent.Connect(*bot, [&](StateTags state, auto&) { jumps += state == StateTags::CAST; });
  for (int i = 0; i < 5; i++) {
    battle.theirs().SetHP(battle.theirs().MaxHP());
    battle.Pass(4);  // so that there is enough energy
    battle.me().DoSkill(0);
    for (float left = 4; left > 0; left -= BattleRoom::tick) {
      bot->Tick(BattleRoom::tick);
      battle.Pass(BattleRoom::tick);
    }
  }
  return jumps;
}

TEST(Bot, SetsOneTrapAtATime) {
  constexpr int Trap = 26;
  TestGameData data;
  BattleFixture battle(BattleFixture::Side("Ann", {BattleFixture::Monster("Emberkit", {Claws})}),
                       BattleFixture::Side("Ben", {BattleFixture::Monster("Buzzlet", {Trap})}));
  Random random(1);
  Owned<Bot> bot = Make<Bot>(battle.room->player(1), random, Bot::Grade(2));
  int traps = 0;
  battle.theirs().OnStateChangedEvent.Connect(*bot, [&](StateTags state, auto&) { traps += state == StateTags::CAST; });
  for (float left = 30; left > 0; left -= BattleRoom::tick) {
    bot->Tick(BattleRoom::tick);
    battle.Pass(BattleRoom::tick);
  }
  EXPECT_EQ(traps, 1);
}

TEST(Bot, JumpsOnlyOverWhatComesAlongTheGround) {
  constexpr int StarShot = 129, HydroBeam = 109;
  EXPECT_EQ(JumpsAgainst(StarShot), 5);
  EXPECT_EQ(JumpsAgainst(HydroBeam), 0);
}

TEST(BattleRoom, OneSeedOneBattle) {
  std::string story = Fight(7);
  EXPECT_EQ(story, Fight(7));
  EXPECT_NE(story, Fight(8));
}
