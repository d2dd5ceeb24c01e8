#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/ai/AIConditionFactory.h"
#include "game/records/TextCodec.h"
#include "localworld/battles/BattleFixture.h"

namespace {
/// One line of a rule: two monsters before, what both do, and both monsters afterwards. Mine stands before the slash. A monster
/// is written as its hit points, of 100, and its buffs, with their levels unless that is 0 or 1. Deeds: "Bite": I use this skill,
/// and wait until all is over. "<Bite": the enemy uses it. "Bite..": I only begin it. "!Bite": it is refused. "2s": time passes.
/// "leave": the next monster of my team comes, with 50 hit points.
struct Rule {
  const char* before;
  const char* deeds;
  const char* after;
};

/// Two monsters of 100 hit points. Each has only the skills that the rule names.
class Duel : public BattleFixture {
 public:
  explicit Duel(const Rule& rule)
      : BattleFixture(SideFor(0, rule), SideFor(1, rule)), m_skills{SkillsIn(0, rule.deeds), SkillsIn(1, rule.deeds)} {
    Prepare(rule.before);
  }

  void Do(std::string_view deeds) {
    for (std::string_view deed : Split(deeds, ' ')) Perform(deed);
    for (int i = 0; i < 2; i++) world.Frame(BattleRoom::tick);  // what has just happened must reach the client
  }
  std::string Now(bool onClient = false) { return Told(mine(), onClient) + " / " + Told(theirs(), onClient); }

 private:
  /// The skills that this side uses, in the order of their first use.
  static std::vector<std::string> SkillsIn(int side, std::string_view deeds) {
    std::vector<std::string> skills;
    for (std::string_view deed : Split(deeds, ' '))
      if (deed.starts_with('<') == (side == 1) && FindSkillDef(Tables(), NameIn(deed)) &&
          !std::ranges::count(skills, NameIn(deed)))
        skills.push_back(NameIn(deed));
    return skills;
  }
  static std::string NameIn(std::string_view deed) {
    std::string name(deed);
    std::erase_if(name, [](char c) { return c == '<' || c == '!' || c == '.'; });
    return name;
  }
  /// A team of two. The first monster has all skills that the rule names.
  static Combatant SideFor(int side, const Rule& rule) {
    Combatant combatant = Side(side == 0 ? "me" : "you", {Fighter(100), Fighter(50)});
    std::vector<std::string> skills = SkillsIn(side, rule.deeds);
    for (size_t slot = 0; slot < skills.size(); slot++)
      combatant.team.GetMonster(0)->SetSkill(int(slot), FindSkillDef(Tables(), skills[slot])->id);
    return combatant;
  }
  static std::shared_ptr<MonsterDataInBattle> Fighter(int hitPoints) {
    std::shared_ptr<MonsterDataInBattle> data = Monster("Emberkit", {-1, -1, -1, FindSkillDef(Tables(), "WaterCannon")->id}, 1);
    data->maxHP = 100;
    data->curHP = hitPoints;
    data->maxMP = 60;
    data->curMP = 50;
    data->energyRecover = 0;
    data->styleID = 0;
    data->statistics.styleActivated = true;
    data->attributeLevels.clear();
    return data;
  }

  void Prepare(std::string_view before) {
    std::vector<std::string_view> sides = Split(before, '/');
    for (size_t side : {0, 1})
      for (std::string_view word : Split(sides[side], ' ')) {
        if (word.empty()) continue;
        if (std::optional<int> hp = ParseNumber<int>(word)) {
          monster(side).SetHP(*hp);
          continue;
        }
        int id = BuffDef::GenerateIdFromName(word);
        const BuffDef* buff = Tables().BuffDefs[id];
        ASSERT_TRUE(buff) << word;
        monster(side).Buffs().Add(*monster(buff->isDebuff ? 1 - side : side).GetSkill(0), id);
      }
    Pass(BattleRoom::tick);
  }

  void Perform(std::string_view deed) {
    if (deed.ends_with('s') && ParseNumber<float>(deed.substr(0, deed.size() - 1)))
      return Pass(*ParseNumber<float>(deed.substr(0, deed.size() - 1)));
    if (deed == "leave") {
      EXPECT_TRUE(room->player(0).BeginChange(1));
      Pass(BattleRoom::tick);
      return WaitForAll();
    }
    size_t side = deed.starts_with('<');
    auto skill = std::ranges::find(m_skills[side], NameIn(deed));
    ASSERT_NE(skill, m_skills[side].end()) << deed;
    bool isUsed = room->player(side).UseSkill(int(skill - m_skills[side].begin()), 0, monster(side).CastTimer());
    EXPECT_EQ(isUsed, deed.find('!') == deed.npos) << deed;
    Pass(BattleRoom::tick);
    if (!deed.ends_with("..")) WaitForAll();
  }
  void WaitForAll() {
    auto isOver = [&] {
      bool flies = std::ranges::any_of(room->battle().Projectiles(),
                                       [](auto& shot) { return shot->GetMovementType() != MovementType::Custom; });
      return !flies && mine().CurrentStateTag() == StateTags::IDLE && theirs().CurrentStateTag() == StateTags::IDLE;
    };
    for (int i = 0; i < 300 && !isOver(); i++) Pass(BattleRoom::tick);
    EXPECT_TRUE(isOver()) << "one of them is stuck: " << Tell(mine()) << ", " << Tell(theirs());
  }

  std::string Told(MonsterController& monster, bool onClient) {
    const MonsterController& one = onClient ? Seen(monster) : monster;
    std::string text = std::to_string(one.CurHP());
    for (auto& buff : one.Buffs().All()) {
      text += " " + buff->Def()->name;
      if (buff->BuffLevel > 1) text += std::to_string(buff->BuffLevel);
    }
    return text;
  }

  std::array<std::vector<std::string>, 2> m_skills;  // the skills' names, by side and slot
};

/// The game's tables with fixed numbers for damage and healing, so that the tests don't depend on balancing.
std::shared_ptr<const DefinitionTables> TablesWithPlainNumbers() {
  TitleData data = GetTitleDataDictionaryFromFiles("content", true);
  struct Number {
    const char* table;
    std::string name, value;
  };
  for (const Number& number : {Number{SKILL_DEFS_TABLE, "damage", "20"}, Number{SKILL_DEFS_TABLE, "baseDamage", "20"},
                               Number{BUFFS_TABLE, "damage", "10"}, Number{BUFFS_TABLE, "totalDamage", "40"},
                               Number{BUFFS_TABLE, "totalHeal", "30"}, Number{BUFFS_TABLE, "resistance", "30"}}) {
    std::string& text = data.at(number.table);
    text = PlainText(text).value();
    std::string start = "\"" + number.name + "\":";
    for (size_t at = 0; (at = text.find(start, at)) != text.npos;) {
      at += start.size();
      text.replace(at, text.find_first_not_of(" 0123456789.", at) - at, number.value);
    }
  }
  Findings report;
  return ReadDefinitionTables(data, report);
}

struct SkillsAndBuffs : testing::Test {
  TestGameData data;
  SkillsAndBuffs() {
    [[maybe_unused]] static const bool known = (RegisterBattleClasses(), true);
    GameDataManager::Instance().SetTables(TablesWithPlainNumbers());
  }

  static void Check(std::span<const Rule> rules) {
    for (const Rule& rule : rules) {
      SCOPED_TRACE(std::string(rule.before) + "   " + rule.deeds);
      Duel duel(rule);
      duel.Do(rule.deeds);
      EXPECT_EQ(duel.Now(), rule.after);
      EXPECT_EQ(duel.Now(true), duel.Now()) << "on the client";
    }
  }
};
}  // namespace

TEST_F(SkillsAndBuffs, Attacks) {
  static constexpr Rule rules[] = {
      {"100 / 100", "Bite", "100 / 80"},
      {"100 / 100", "PawRush", "100 / 80"},
      {"100 / 100", "Headbutt", "100 / 80 Stun"},
      {"100 / 100", "Trident", "100 / 40"},
      {"100 / 100", "LeafCutter", "100 / 20"},
      {"100 / 100", "GustBeam", "100 / 80"},
      {"100 / 100", "BodySlam", "100 / 80"},
      {"100 / 100", "FireBurst", "100 / 80"},
      {"100 / 100", "Geyser", "100 / 80"},
      {"100 / 100", "PsiStorm", "100 / 80"},
      {"100 / 100", "PlanetFall", "100 / 80"},
      {"100 / 100", "MagicWhirlwind", "100 / 80"},
      {"100 / 100", "Bloomsday", "100 / 80 Spiderweb"},
      {"24 / 100", "FuriousFlame", "24 / 60"},
      {"25 / 100", "FuriousFlame", "25 / 80"},
      {"100 / 29", "FinishHim", "100 / 50"},
      {"100 / 30", "FinishHim", "100 / 10"},
      {"100 / 11", "CookieBeam", "100 / 50"},
      {"100 / 30", "CookieBeam", "100 / 10"},
      {"100 / 100", "SelfDestruct", "50 / 80"},
      {"100 / 100", "Trap <Bite <Bite", "60 / 80"},
      {"100 / 100", "CriticalArrow", "100 / 80"},
      {"100 / 100", "CriticalArrow.. 1.2s CriticalArrow", "100 / 60"},
      {"100 / 100", "CriticalArrow.. 0.9s CriticalArrow", "100 / 80"},
      {"100 / 100", "CriticalArrow.. 0.3s CriticalArrow", "100 / 100"},
      {"100 / 100", "CriticalArrow.. 0.3s CriticalArrow.. !CriticalArrow", "100 / 100"},
      {"100 / 100", "ThornArrow", "100 / 80"},
      {"100 / 100", "ThornArrow.. 1.2s ThornArrow", "100 / 80 Spiderweb"},
      {"100 / 100", "MochiSeed", "100 / 100 MochiSeedBuff"},
      {"100 / 100", "MochiSeed 3.1s", "100 / 80"},
      {"100 / 100", "PiroPiroSeed 4.1s", "100 / 90"},
      {"100 / 100", "AfterShock 3s", "100 / 70 AftershockStun"},
      {"100 / 100", "Thunderbolt 1.5s", "100 / 100 ThunderboltStun"},
      {"100 / 100", "Stampede", "100 / 40"},
      {"100 / 100", "MeteorRain 5s", "100 / 60"},
      {"100 / 100", "Earthquake 5s", "100 / 60"},
      {"100 / 100", "ColorExplosion", "100 SelfExplosion_Basic / 80"},
      {"100 ColorChange3 / 100", "ColorExplosion", "100 ColorChange3 SelfExplosion_Color3 / 80"},
      {"100 / 100", "Lumina Lumina", "100 LuminaBuff2 / 56"},
      {"100 / 100", "Lumina 9s !Lumina", "100 / 80"},
      {"100 / 100", "EnergyBlast EnergyBlast EnergyBlast 3s EnergyBlast", "100 / 58"},
      {"100 / 100", "Scare", "100 / 50"},
      {"100 / 100", "<KiWave.. ScaryFace", "100 / 100"},
      {"100 / 100", "SoulSwitch", "100 / 100"},
      {"20 / 80", "SoulSwitch", "80 / 20"},
  };
  Check(rules);
}

TEST_F(SkillsAndBuffs, Support) {
  static constexpr Rule rules[] = {
      {"100 Confusion Spiderweb Tailwind / 100", "Cleanse", "100 Tailwind / 100"},
      {"100 Confusion Spiderweb Tailwind / 100", "Unravel", "100 Confusion Tailwind / 100"},
      {"90 / 100", "Sacrifice leave", "100 / 100"},
      {"100 / 100", "Meditate Meditate", "100 MeditateBuff2 / 100"},
      {"100 / 100", "Meditate Meditate 9s", "100 MeditateBuff / 100"},
      {"50 / 100", "HealingBubble 6s", "80 / 100"},
      {"50 / 100", "Heliflower 8s", "66 / 100"},
      {"50 / 100", "Graze 3s", "69 GrazeBuff / 100"},
      {"50 / 100", "Graze <Claws 3s", "42 / 100"},
      {"50 / 100", "Graze <Whisper", "42 GrazeBuff / 100"},
      {"100 / 100", "HiveFury", "100 FuryBuff / 100"},
      {"50 / 100", "HiveFury HiveFury !HiveFury", "70 / 100"},
      {"100 / 100", "HiveFury <Claws <Claws <Claws 2s", "40 FuryBuff4 / 72"},
      {"50 / 100", "LifeLeech 1s", "73 LifeLeechBuff / 77"},
      {"50 / 100", "BloodLust Bite", "58 BloodLust / 80"},
      {"100 / 100", "WarCry Bite", "100 DamageAddition / 72"},
      {"100 / 100", "Sharpen SoulPierce", "100 Sharpen / 80"},
      {"100 / 100", "DarkRitual Bite", "100 DarkRitualBuff / 60"},
      {"100 / 100", "Hugify Hugify Bite", "100 Hugify2 / 70"},
      {"100 / 100", "SugarRush SugarRush SugarRush SugarRush", "100 Sleep / 100"},
      {"100 / 100", "TurnRed TurnBlue", "100 ColorChange2 / 100"},
      {"100 / 100", "TurnRed TurnRed", "100 / 100"},
      {"100 / 100", "DefensiveStance RecklessStance", "100 SuicideStance / 100"},
      {"100 / 100", "PowerUp PowerUp", "100 SimpleAttributeBuff2 / 100"},
  };
  Check(rules);
}

TEST_F(SkillsAndBuffs, WhatProtects) {
  static constexpr Rule rules[] = {
      {"100 / 100 DefensiveStance", "Bite", "100 / 90 DefensiveStance"},
      {"100 / 100 SuicideStance", "Bite", "100 / 60 SuicideStance"},
      {"100 / 100 HardShell", "Whisper", "100 / 95 HardShell"},
      {"100 / 100 HardShell", "SoulPierce", "100 / 80"},
      {"100 / 100 EndureBuff", "Bite", "100 / 86 EndureBuff"},
      {"100 / 100 AuraOfPeace", "Bite", "100 / 95 AuraOfPeace"},
      {"100 / 100 AuraOfPeace", "<Claws", "80 / 100"},
      {"100 / 100 RockSkin", "Bite", "100 / 85 RockSkin"},
      {"100 / 100 Armor", "Bite Bite Bite Bite", "100 / 50"},
      {"100 / 10 NotToday", "EmberShot", "100 / 1 NotToday"},
      {"100 / 10 HungerageBuff Lightweight", "EmberShot", "100 / 1 HungerageBuff Lightweight"},
      {"100 / 100 Oil", "EmberShot EmberShot", "100 / 40"},
      {"100 / 100 TargetDependantEffect", "Bite", "100 / 68 TargetDependantEffect"},
      {"100 / 40 TargetDependantEffect", "Bite", "100 / 14 TargetDependantEffect"},
      {"100 / 100 SpikyShell", "Bite", "90 / 80 SpikyShell"},
      {"100 / 100 SpikyShell", "StarShot", "100 / 80 SpikyShell"},
      {"100 / 100 AvengerAngel", "Bite 10s", "80 / 80"},
      {"100 SandstormBuff / 100", "Whisper Whisper Whisper", "100 SandstormBuff / 60"},
      {"100 / 100 Dodge", "Whisper", "100 / 100"},
      {"100 / 100 Immaterial", "Bite", "100 / 100 Immaterial"},
      {"100 / 100 Immaterial", "DawnSpark", "100 / 80 Immaterial"},
      {"100 / 100 MirrorBuff", "StarShot", "80 / 100 MirrorBuff"},
      {"100 / 100 MirrorBuff", "GhostArrow", "100 / 80 MirrorBuff"},
      {"100 / 100 MirrorBuff", "GustBeam", "100 / 100 MirrorBuff"},
      {"100 / 100 VortexBuff", "Whisper 4s", "80 / 100"},
      {"100 / 100 RockOrbBuff", "StarShot StarShot", "100 / 80"},
      {"100 / 100 ChillCandy", "Confuse", "100 / 100 ChillCandy"},
      {"100 / 100 Concentration", "<KiWave.. ScaryFace", "80 / 100 Concentration"},
      {"100 / 100", "<Fly.. 1.2s Whisper", "80 / 100"},
      {"100 / 100", "<Dig", "80 / 100 DigJump"},
      {"100 / 100", "<NinjaDash", "80 / 100"},
      {"100 / 100", "StarShot.. 0.6s <HighJump", "100 / 100 Jump"},
      {"100 / 100", "SkyArrow.. 0.6s <HighJump", "100 / 80 Jump"},
  };
  Check(rules);
}

TEST_F(SkillsAndBuffs, WhatHarms) {
  static constexpr Rule rules[] = {
      {"100 / 100", "Ignite 7s", "100 / 40"},
      {"100 / 100", "PoisonCloud 9s", "100 / 90"},
      {"100 / 100 HardShell", "PoisonCloud 9s", "100 / 90"},
      {"20 / 100", "LeechSeed 9s", "80 / 40"},
      {"50 / 100", "BlackCandy 7s", "68 / 82"},
      {"100 / 100", "Plague 7s", "100 / 64"},
      {"100 / 50", "Curse 7s", "100 / 29"},
      {"100 / 100", "FlameOcean 3s", "100 FlameOcean / 60 FlameOceanDebuff_Lv1"},
      {"100 / 100", "FlameOcean FlameOcean 2s", "100 FlameOcean2 / 40 FlameOceanDebuff_Lv2"},
      {"100 / 100", "FlameOcean FlameOcean FlameOcean", "100 FlameOcean3 / 30 FlameOceanDebuff_Lv3"},
      {"100 / 100", "FlameOcean FlameOcean 8s", "100 FlameOcean / 50"},
      {"100 FireOrbBuff RockOrbBuff / 100", "FlameOcean", "100 RockOrbBuff FlameOcean / 90 FlameOceanDebuff_Lv1"},
      {"100 / 100", "SleepPowder <!Bite Whisper", "100 / 80"},
      {"100 / 100", "<KiWave.. Lullaby", "80 / 100"},
      {"100 / 100", "Taunt <!Meditate <Bite", "80 / 100 Taunt"},
      {"100 / 100", "CuteFace <!Bite <Meditate", "100 / 100 CuteFace MeditateBuff"},
      {"100 / 100", "Electrify Claws <!Bite", "100 ElectrifyBuff / 80 ElectrifyStun"},
      {"100 / 100", "<KiWave.. ShockWave <!KiWave", "100 / 100 Shockwave"},
      {"100 Spiderweb / 100", "Claws", "100 Spiderweb / 80"},
      {"100 / 100", "EvilOrb 3s", "100 EvilOrbBuff / 100"},
      {"80 / 100", "WaterOrb 14s", "100 / 100"},
      {"100 / 100", "FireOrb <Claws <Claws <Claws <Claws <Claws", "50 / 90"},
  };
  Check(rules);
}

TEST_F(SkillsAndBuffs, SkillsOfOthers) {
  static constexpr Rule rules[] = {
      {"100 / 100", "!Copycat <Claws Copycat !Copycat", "80 / 80"},
      {"100 / 100", "!Copycat <Trap Copycat <Bite <Bite", "40 / 80"},  // the copied Trap answers their Bite
      {"100 / 100", "!Copycat <Trap Copycat leave <Bite", "30 / 100"},
      {"100 / 100", "Claws Echo !Echo", "100 / 60"},
      {"100 / 100", "Borrow !Borrow", "100 / 80"},
      {"100 / 100", "Claws Bite Deceive", "100 / 40"},
      {"100 / 100", "Deceive Claws", "100 / 60"},
      {"100 / 100", "Claws Echo Deceive Echo <Copycat", "100 / 20"},  // the echoed Deceive doesn't look like the turbo
  };
  Check(rules);
}

TEST_F(SkillsAndBuffs, WhoDeceivesRestsAsAfterTheRealSkill) {
  Duel duel({"100 / 100", "Claws Bite Deceive", ""});
  auto stepsOfAttack = [&](int slot) {
    int steps = 0;
    EXPECT_TRUE(duel.room->player(0).UseSkill(slot, 1, 0));
    duel.Pass(BattleRoom::tick);
    EXPECT_TRUE(duel.PassUntil([&] {
      steps += duel.mine().CurrentStateTag() == StateTags::ATTACK;
      return duel.mine().CurrentStateTag() == StateTags::IDLE;
    }));
    return steps;
  };
  int claws = stepsOfAttack(0);
  EXPECT_GT(claws, stepsOfAttack(1));
  EXPECT_EQ(claws, stepsOfAttack(2));
}

TEST_F(SkillsAndBuffs, WhoDeceivesDoesWhatHasBegunAlthoughTheFirstSkillEchoes) {
  Duel duel({"100 / 100", "Echo Meditate Claws Deceive", ""});
  duel.Do("Claws Deceive");
  EXPECT_EQ(duel.Now(), "100 / 60");
}

TEST_F(SkillsAndBuffs, OneThingAtATime) {
  Duel duel({"100 / 100", "CriticalArrow Claws", ""});
  Player& me = duel.room->player(0);
  EXPECT_TRUE(me.UseSkill(0, 1, 0));
  EXPECT_FALSE(me.UseSkill(1, 1, 0)) << "the arrow would fly at another skill's price";
  duel.Pass(BattleRoom::tick);
  EXPECT_EQ(duel.mine().CurrentSkillIndex(), 0);
}

TEST_F(SkillsAndBuffs, BlowsOfOneMomentBothLand) {
  Duel duel({"10 / 10", "Whisper <Whisper", ""});
  for (size_t side : {0, 1}) {
    duel.room->player(side).MonsterTeam().GetMonster(1)->curHP = 0;
    EXPECT_TRUE(duel.room->player(side).UseSkill(0, int(1 - side), 0));
  }
  ASSERT_TRUE(duel.PassUntil([&] { return duel.room->battle().CurrentBattleResult().has_value(); }));
  EXPECT_EQ(duel.room->battle().CurrentBattleResult(), BattleResult::Draw);
}

TEST_F(SkillsAndBuffs, WhoIsKnockedOutInTheAirFallsDown) {
  Duel duel({"100 / 100", "HighJump", ""});
  duel.room->player(0).UseSkill(0, 0, 0);
  float ground = duel.mine().Body().Home().y;
  ASSERT_TRUE(duel.PassUntil([&] { return duel.mine().Body().Position().y > ground + 2; }));
  duel.mine().SetHP(0);
  duel.Pass(0.5f);
  EXPECT_NEAR(duel.mine().Body().Position().y, ground, 0.01f);
  EXPECT_NEAR(duel.Seen(duel.mine()).Body().ShownPosition().y, ground, 0.01f);
}

TEST_F(SkillsAndBuffs, ThePlayerHearsWhatBefallsTheBench) {
  Duel duel({"100 / 100", "Sacrifice", ""});
  int told = 0, hp = 0;
  duel.me().OnTeamChangedEvent.Connect(duel.client, [&](int slot, int) {
    told++;
    hp = duel.me().MonsterTeam().GetMonster(slot)->curHP;
  });
  duel.Do("Sacrifice");
  EXPECT_EQ(told, 1);
  EXPECT_EQ(hp, 100);
}

TEST_F(SkillsAndBuffs, WhoIsNailedToTheGroundDoesNotRun) {
  Duel duel({"100 / 100", "Claws StarShot", ""});
  Player& me = duel.room->player(0);
  EXPECT_TRUE(me.UseSkill(0, 1, 0));
  ASSERT_TRUE(duel.PassUntil([&] { return duel.mine().CurrentStateTag() == StateTags::MOVE; }));
  duel.mine().Buffs().Add(*duel.theirs().GetSkill(0), BuffDef::GenerateIdFromName("MovementStun"));
  duel.Pass(2 * BattleRoom::tick);
  EXPECT_EQ(duel.mine().CurrentStateTag(), StateTags::IDLE);
  EXPECT_FALSE(me.UseSkill(0, 1, 0));
  EXPECT_TRUE(me.UseSkill(1, 1, 0)) << "shots fly from where one is";
}

TEST_F(SkillsAndBuffs, LastingTurbosStayUsableWhateverTheStyleSays) {
  Duel duel({"100 / 100", "FlameOcean", ""});
  duel.mine().Data().statistics.styleActivated = false;
  duel.mine().Data().styleID = 2;  // the impatient style, which lets a turbo be used only in the first ten seconds
  duel.mine().BeginStyle();
  duel.Do("6s FlameOcean");
  ASSERT_TRUE(duel.PassUntil([&] { return duel.mine().StyleProgress() == 0; }));
  EXPECT_TRUE(duel.mine().CanUseSkill(0)) << "while it burns";
  EXPECT_TRUE(duel.Seen(duel.mine()).CanUseSkill(0));
  duel.client.Stop();
  duel.Enter();
  EXPECT_TRUE(duel.Seen(duel.mine()).CanUseSkill(0)) << "also for a player who comes back";
  duel.Pass(10);
  EXPECT_FALSE(duel.mine().CanUseSkill(0));
}

TEST_F(SkillsAndBuffs, WhoComesNextMustWaitForItsOwnTurbo) {
  for (const char* turbo : {"FlameOcean", "Borrow"}) {
    Duel duel({"100 / 100", "FlameOcean", ""});
    int ocean = FindSkillDef(Tables(), "FlameOcean")->id;
    duel.room->player(0).MonsterTeam().GetMonster(0)->SetSkill(3, ocean);
    MonsterDataInBattle& next = *duel.room->player(0).MonsterTeam().GetMonster(1);
    next.SetSkill(3, FindSkillDef(Tables(), turbo)->id);
    next.statistics.styleActivated = false;
    next.styleID = 3;  // waits for a victory
    duel.Do("FlameOcean leave");
    EXPECT_EQ(duel.Now(true).substr(0, 13), "50 FlameOcean") << "it burns on";
    EXPECT_EQ(duel.mine().GetSkill(3)->SkillDefinition()->id, ocean);
    for (MonsterController* monster : {&duel.mine(), &duel.Seen(duel.mine())}) EXPECT_FALSE(monster->CanUseSkill(3)) << turbo;
  }
}

/// Who has lost control can't turn the charge into a beam.
TEST_F(SkillsAndBuffs, FuryForbidsTheSameOnBothSides) {
  Duel duel({"100 FuryBuff / 100", "EnergyBlast", ""});
  duel.Do("EnergyBlast");
  for (MonsterController* monster : {&duel.mine(), &duel.Seen(duel.mine())}) monster->Buffs().Find("FuryBuff")->BuffLevel = 4;
  duel.Pass(3);
  EXPECT_FALSE(duel.mine().Buffs().Find("EnergyBlastCharge"));
  for (MonsterController* monster : {&duel.mine(), &duel.Seen(duel.mine())})
    EXPECT_EQ(monster->GetSkill(0)->SkillDefinition()->name, "EnergyBlast");
}

TEST_F(SkillsAndBuffs, DoubleTapsComeFromThePlayersClient) {
  int arrow = FindSkillDef(Tables(), "CriticalArrow")->id;
  BattleFixture battle(BattleFixture::Side("me", {BattleFixture::Monster("Emberkit", {arrow})}),
                       BattleFixture::Side("you", {BattleFixture::Monster("Emberkit", {arrow})}));
  battle.mine().AddMP(10);
  battle.mine().ForceReplicateMP();
  battle.Pass(0.2f);
  int before = battle.theirs().CurHP();
  battle.me().DoSkill(0);
  battle.Pass(1.2f);
  battle.me().DoSkill(0);
  battle.me().DoSkill(0);  // this third tap must do nothing
  battle.Pass(1.5f);
  EXPECT_EQ(before - battle.theirs().CurHP(), 40) << "twice the arrow's damage";
  EXPECT_EQ(battle.Seen(battle.mine()).CurrentStateTag(), battle.mine().CurrentStateTag());
  EXPECT_NEAR(battle.Seen(battle.mine()).CurMP(), battle.mine().CurMP(), 0.1f);
}

namespace {
/// Everything that a buff can change for a while. Afterwards it must be the same as before.
std::string Fingerprint(MonsterController& monster) {
  std::string text =
      fmt::format("{} {} {} {}", monster.ModifiableEnergyRecoverRate.GetTotalValue(), monster.LifeStealPct.GetTotalValue(),
                  monster.Body().Box().collisionsEnabled, monster.Buffs().CastSpeed() + monster.Buffs().MoveSpeed());
  for (auto& [attribute, level] : monster.Attributes()) text += fmt::format(" {}", level.GetTotalValue());
  for (auto& skill : monster.Skills()) text += fmt::format(" {}/{}", skill->ModifiableMpCost(), skill->ModifiableCastTime());
  return text;
}

/// Lets a player do something at random.
void Act(Player& player, Random& random) {
  MonsterController& monster = *player.Monster();
  int what = random.Whole(0, 40);
  if (what < 4) player.UseSkill(what, 1 - player.PlayerNumber(), monster.CastTimer());
  if (what == 4) player.BeginChange(random.Whole(1, 2));
  if (what == 5) player.CmdSwapMonster(1, 2);
}
}  // namespace

TEST_F(SkillsAndBuffs, LeaveNothingBehind) {
  const Rule rule{"100 / 100", "Claws CriticalArrow FireOrb", ""};
  for (const BuffDef& buff : Tables().BuffDefs) {
    SCOPED_TRACE(buff.name);
    Duel duel(rule);
    MonsterController &monster = duel.mine(), &copy = duel.Seen(monster);
    std::string server = Fingerprint(monster), client = Fingerprint(copy);
    for (int way = 0; way < 3; way++) {
      monster.SetHP(100);
      monster.Buffs().Add(*monster.GetSkill(0), buff.ID());
      duel.Pass(0.2f);
      monster.Buffs().Add(*monster.GetSkill(0), buff.ID());
      duel.Pass(way == 0 ? 0.05f : 0.2f);
      if (way < 2) monster.Buffs().Remove(buff.ID());
      duel.Pass(way < 2 ? 0.2f : 25);
      if (way == 2 && buff.lifeTimeInSecs == 0) monster.Buffs().Remove(buff.ID());
      duel.Pass(6);
      EXPECT_EQ(Fingerprint(monster), server) << way;
      EXPECT_EQ(Fingerprint(copy), client) << way;
    }
  }
}

TEST_F(SkillsAndBuffs, SurviveAnyOrder) {
  const char* wanted = std::getenv("BATTLES");  // how many battles, if more are wanted than usual
  for (int seed = 1; seed <= (wanted ? std::atoi(wanted) : 20); seed++) {
    SCOPED_TRACE(seed);
    Random random{uint64_t(seed)};
    Combatant me = BattleFixture::RandomSide(random, "me"), you = BattleFixture::RandomSide(random, "you");
    BattleFixture battle(std::move(me), std::move(you), uint64_t(seed));
    while (!battle.room->battle().CurrentBattleResult()) {
      battle.Pass(BattleRoom::tick);
      for (size_t side : {0, 1}) Act(battle.room->player(side), random);
      ASSERT_EQ(battle.Fault(), "");
    }
    battle.Pass(1.5f);
    EXPECT_EQ(battle.Difference(), "");
    if (HasFailure() && !wanted) return;
  }
}

TEST_F(SkillsAndBuffs, GrowOnBothSidesInTheLastMomentToo) {
  BattleFixture battle(BattleFixture::Side("me", {BattleFixture::Monster("Emberkit", {1})}),
                       BattleFixture::Side("you", {BattleFixture::Monster("Emberkit", {1})}));
  MonsterController& monster = battle.mine();
  for (bool isLast : {false, true}) {
    monster.Buffs().Add(*monster.GetSkill(0), BuffDef::GenerateIdFromName("MeditateBuff"));
    if (isLast) battle.theirs().SetHP(0);
    battle.Pass(BattleRoom::tick);
  }
  battle.Pass(1.5f);
  EXPECT_EQ(monster.Buffs().Find("MeditateBuff")->BuffLevel, 2);
  EXPECT_EQ(battle.Difference(), "");
}

/// If the connection breaks, buffs must also end what they have begun: here a seed was planted a moment ago, and is still being
/// shown.
TEST_F(SkillsAndBuffs, EndWithALostLine) {
  BattleFixture battle(BattleFixture::Side("me", {BattleFixture::Monster("Emberkit", {1})}),
                       BattleFixture::Side("you", {BattleFixture::Monster("Emberkit", {1})}));
  battle.theirs().Buffs().Add(*battle.mine().GetSkill(0), BuffDef::GenerateIdFromName("MochiSeedBuff"));
  ASSERT_TRUE(battle.PassUntil([&] {
    const BuffControllerBase* seed = battle.Seen(battle.theirs()).Buffs().Find("MochiSeedBuff");
    return seed && seed->CustomFxData();
  }));
  battle.client.Stop();
  battle.Pass(BattleRoom::tick);
}

TEST_F(SkillsAndBuffs, BotsAskBeforeTheyUseThem) {
  struct Case {
    const char *condition, *before;
    Json value;
    bool holds;
  };
  int claws = FindSkillDef(Tables(), "Claws")->id;
  for (const Case& one : std::initializer_list<Case>{
           {"Caster_HPLessThan_Pct", "49 / 100", 0.5, true},
           {"Caster_HPLessThan_Pct", "50 / 100", 0.5, false},
           {"Caster_HPMoreThan", "51 / 100", 50, true},
           {"Opponent_HPLessThan", "100 / 29", 30, true},
           {"Opponent_HPLessThan_Pct", "20 / 100", 0.3, false},
           {"Caster_EnergyMoreThan", "100 / 100", 50, false},
           {"Caster_EnergyMoreThan_Pct", "100 / 100", 0.8, true},
           {"Caster_HPLessThan_Opponent", "99 / 100", {}, true},
           {"Caster_HasBuff", "100 Sharpen / 100", "Sharpen", true},
           {"Caster_HasBuff", "100 Sharpen / 100", 7, false},
           {"Opponent_HasBuff", "100 Sharpen / 100", "Sharpen", false},
           {"Opponent_HasSkill", "100 / 100", claws, true},
           {"Default", "100 / 100", {}, false},
       }) {
    SCOPED_TRACE(std::string(one.condition) + "   " + one.before);
    Duel duel({one.before, "Bite <Claws", ""});
    Owned<AIConditionBase> condition = CreateAICondition(one.condition);
    condition->Initialize(duel.mine(), duel.theirs(), one.value, false);
    EXPECT_EQ(condition->Check(), one.holds);
  }
}
