#include <fmt/format.h>

#include "engine/base/Text.h"
#include "engine/net/NetClient.h"
#include "engine/testing/Testing.h"
#include "game/base/DataKeys.h"
#include "game/battle/Battle.h"
#include "game/battle/BattleMessages.h"
#include "game/battle/KnownSkills.h"
#include "game/battle/Player.h"
#include "game/battle/classes.h"
#include "game/battle/monster/MonsterController.h"
#include "game/data/GameDataLookups.h"
#include "game/data/TestGameData.h"
#include "game/records/TextCodec.h"
#include "localworld/battles/BattleFixture.h"

namespace {
/// One line of a rule: who is how, who does what, and what comes out.
/// Monsters are told as hit points of 100 and buffs, with their level where it isn't 0 or 1. Mine stands before the slash.
/// Deeds: "Bite" I use it, until all is over; "<Bite" the enemy does; "Bite.." only begins it; "!Bite" it is refused; "2s" time
/// passes; "leave" the next one of my team comes, with 50 hit points.
struct Rule {
  const char* before;
  const char* deeds;
  const char* after;
};

/// Two monsters on a server, and their copies on a client that watches them.
class Duel {
 public:
  explicit Duel(const Rule& rule) {
    Begin({TeamFor(0, rule), TeamFor(1, rule)}, 5);
    Prepare(rule.before);
  }
  Duel(std::array<MonsterTeamInBattle, 2> teams, uint64_t seed) { Begin(std::move(teams), seed); }

  void Do(std::string_view deeds) {
    for (std::string_view deed : Split(deeds, ' ')) Perform(deed);
    Frames(2);  // until the client knows
  }
  void Frames(int count) {
    while (count--) m_world.Frame(tick);
  }
  std::string Now(bool onClient = false) { return Tell(Monster(0), onClient) + " / " + Tell(Monster(1), onClient); }
  MonsterController& Monster(int side) { return *players[side]->Monster(); }
  MonsterController& OnClient(int side) { return dynamic_cast<MonsterController&>(*m_client.Find(Monster(side).netId())); }
  Battle* battle = nullptr;
  Player* players[2] = {};
  static constexpr float tick = 0.05f;
  void Run(float seconds) {
    for (; seconds > 0.001f; seconds -= tick) {
      battle->Tick(tick);
      m_world.Frame(tick);
    }
  }

 private:
  static Template Prefab(const std::string& name) { return Assets().Now<TemplateData>("Prefabs/" + name); }
  template <class T> T& Spawn(const std::string& name) { return dynamic_cast<T&>(*m_server.Spawn(Prefab(name))); }

  void Begin(std::array<MonsterTeamInBattle, 2> teams, uint64_t seed) {
    EXPECT_TRUE(m_server.Start(MakeMemoryTransport(), 0));
    for (const char* name : {"Battle", "Player", "Monster"}) m_client.RegisterTemplate(Prefab(name));
    m_client.Start(MakeMemoryTransport(), "", m_server.port());
    BattleMessages::Handle(m_client, m_client);
    Frames(3);
    m_client.Ready();
    Frames(3);
    battle = &Spawn<Battle>("Battle");
    battle->StartOnServer(1000, seed);
    for (int side : {0, 1}) Enter(side, std::move(teams[size_t(side)]));
    battle->audience = {m_server.Connections().at(0)};
    battle->Introduce(*m_server.Connections().at(0));
    battle->GoToState(BattleStates::INBATTLE);
    for (int side : {0, 1}) Monster(side).GoToState(StateTags::SPAWN);
    WaitForAll();
  }
  void Enter(int side, MonsterTeamInBattle team) {
    auto& player = Spawn<Player>("Player");
    auto& monster = Spawn<MonsterController>("Monster");
    monster.StartOnServer(*battle, player, side, side);
    player.StartOnServer(*battle, monster, {}, team, side);
    battle->AddOnServer(player, monster);
    monster.ServerSetMonsterData(team.GetMonster(0));
    players[side] = &player;
  }
  /// One with all that the rule needs, and a mate.
  MonsterTeamInBattle TeamFor(int side, const Rule& rule) {
    MonsterTeamInBattle team;
    for (int slot : {0, 1}) {
      auto data = std::make_shared<MonsterDataInBattle>(*CreateMonster("1", 1));
      data->monsterUID = std::to_string(2 * side + slot);
      data->maxHP = 100;
      data->curHP = slot == 0 ? 100 : 50;
      data->maxMP = 60;
      data->curMP = 50;
      data->energyRecover = 0;
      data->styleID = 0;
      data->statistics.styleActivated = true;
      data->attributeLevels.clear();
      for (int skill = 0; skill < 4; skill++) data->SetSkill(skill, -1);
      data->SetSkill(3, FindSkillDef(Tables(), "WaterCannon")->id);
      team.SetMonster(slot, data);
    }
    GiveSkills(side, rule.deeds, *team.GetMonster(0));
    return team;
  }
  /// Those that it uses, in the order of their first use.
  void GiveSkills(int side, std::string_view deeds, MonsterDataInBattle& data) {
    for (std::string_view deed : Split(deeds, ' ')) {
      if (deed.starts_with('<') != (side == 1)) continue;
      std::shared_ptr<const SkillDef> skill = FindSkillDef(Tables(), NameIn(deed));
      if (skill && !m_slots[side].contains(skill->name)) {
        int slot = int(m_slots[side].size());
        data.SetSkill(slot, skill->id);
        m_slots[side][skill->name] = slot;
      }
    }
  }
  static std::string NameIn(std::string_view deed) {
    std::string name(deed);
    std::erase_if(name, [](char c) { return c == '<' || c == '!' || c == '.'; });
    return name;
  }

  void Prepare(std::string_view before) {
    std::vector<std::string_view> sides = Split(before, '/');
    for (int side : {0, 1})
      for (std::string_view word : Split(sides[size_t(side)], ' ')) {
        if (word.empty()) continue;
        if (std::optional<int> hp = ParseNumber<int>(word)) {
          Monster(side).SetHP(*hp);
          continue;
        }
        int id = BuffDef::GenerateIdFromName(word);
        const BuffDef* buff = Tables().BuffDefs[id];
        ASSERT_TRUE(buff) << word;
        Monster(side).AddBuff(*Monster(buff->isDebuff ? 1 - side : side).GetSkill(0), id);
      }
    Run(tick);
  }

  void Perform(std::string_view deed) {
    if (deed.ends_with('s') && ParseNumber<float>(deed.substr(0, deed.size() - 1)))
      return Run(*ParseNumber<float>(deed.substr(0, deed.size() - 1)));
    if (deed == "leave") {
      EXPECT_TRUE(players[0]->BeginChange(1));
      Run(tick);
      return WaitForAll();
    }
    int side = deed.starts_with('<');
    MonsterController& monster = Monster(side);
    ASSERT_TRUE(m_slots[side].contains(NameIn(deed))) << deed;
    bool isUsed = players[side]->UseSkill(m_slots[side][NameIn(deed)], 0, monster.CastTimer());
    EXPECT_EQ(isUsed, deed.find('!') == deed.npos) << deed;
    Run(tick);
    if (!deed.ends_with("..")) WaitForAll();
  }
  void WaitForAll() {
    auto isOver = [&] {
      bool flies =
          std::ranges::any_of(battle->Projectiles(), [](auto& shot) { return shot->GetMovementType() != MovementType::Custom; });
      return !flies && Monster(0).CurrentStateTag() == StateTags::IDLE && Monster(1).CurrentStateTag() == StateTags::IDLE;
    };
    for (int i = 0; i < 300 && !isOver(); i++) Run(tick);
    EXPECT_TRUE(isOver()) << "one of them is stuck in " << NameOf(Monster(0).CurrentStateTag()) << " or "
                          << NameOf(Monster(1).CurrentStateTag());
  }

  std::string Tell(MonsterController& monster, bool onClient) {
    MonsterController& one = onClient ? dynamic_cast<MonsterController&>(*m_client.Find(monster.netId())) : monster;
    std::string text = std::to_string(one.CurHP());
    for (auto& buff : one.BuffDebuffs()) {
      text += " " + buff->Def()->name;
      if (buff->BuffLevel > 1) text += std::to_string(buff->BuffLevel);
    }
    return text;
  }

  World m_world;
  NetServer m_server{m_world};
  NetClient m_client{m_world};
  std::map<std::string, int> m_slots[2];
};

/// The game's tables, but that whatever hurts or heals does so by a number that balancing doesn't change.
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
      {"90 / 100", "Sacrifice leave", "80 / 100"},
      {"100 / 100", "Meditate Meditate", "100 MeditateBuff2 / 100"},
      {"100 / 100", "Meditate Meditate 7s", "100 MeditateBuff / 100"},
      {"50 / 100", "HealingBubble 6s", "80 / 100"},
      {"50 / 100", "Heliflower 8s", "66 / 100"},
      {"50 / 100", "Graze 3s", "62 GrazeBuff / 100"},
      {"50 / 100", "Graze <Claws 3s", "42 / 100"},
      {"50 / 100", "Graze <Whisper", "38 GrazeBuff / 100"},
      {"100 / 100", "HiveFury", "100 FuryBuff / 100"},
      {"50 / 100", "HiveFury HiveFury !HiveFury", "70 / 100"},
      {"100 / 100", "HiveFury <Claws <Claws <Claws 2s", "40 FuryBuff4 / 72"},
      {"50 / 100", "LifeLeech 1s", "73 LifeLeechBuff / 77"},
      {"50 / 100", "BloodLust Bite", "55 BloodLust / 80"},
      {"100 / 100", "WarCry Bite", "100 DamageAddition / 76"},
      {"100 / 100", "Sharpen SoulPierce", "100 Sharpen / 80"},
      {"100 / 100", "DarkRitual Bite", "100 DarkRitualBuff / 60"},
      {"100 / 100", "Hugify Hugify Bite", "100 Hugify2 / 76"},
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
      {"100 / 100 AuraOfPeace", "Bite", "100 / 90 AuraOfPeace"},
      {"100 / 100 AuraOfPeace", "<Claws", "80 / 100"},
      {"100 / 100 RockSkin", "Bite", "100 / 85 RockSkin"},
      {"100 / 100 Armor", "Bite Bite Bite Bite", "100 / 50"},
      {"100 / 10 NotToday", "EmberShot", "100 / 1 NotToday"},
      {"100 / 10 HungerageBuff Lightweight", "EmberShot", "100 / 1 HungerageBuff Lightweight"},
      {"100 / 100 Oil", "EmberShot EmberShot", "100 / 40"},
      {"100 / 100 TargetDependantEffect", "Bite", "100 / 75 TargetDependantEffect"},
      {"100 / 40 TargetDependantEffect", "Bite", "100 / 18 TargetDependantEffect"},
      {"100 / 100 SpikyShell", "Bite", "90 / 80 SpikyShell"},
      {"100 / 100 SpikyShell", "StarShot", "100 / 80 SpikyShell"},
      {"100 / 100 AvengerAngel", "Bite 10s", "90 / 80"},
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
      {"100 / 100", "Plague 7s", "100 / 88"},
      {"100 / 50", "Curse 7s", "100 / 35"},
      {"100 / 100", "FlameOcean 3s", "100 FlameOcean / 60 FlameOceanDebuff_Lv1"},
      {"100 / 100", "FlameOcean FlameOcean 2s", "100 FlameOcean2 / 40 FlameOceanDebuff_Lv2"},
      {"100 / 100", "FlameOcean FlameOcean FlameOcean", "100 FlameOcean3 / 30 FlameOceanDebuff_Lv3"},
      {"100 / 100", "FlameOcean FlameOcean 8s", "100 FlameOcean / 50"},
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
      {"100 / 100", "Claws Echo !Echo", "100 / 60"},
      {"100 / 100", "Borrow !Borrow", "100 / 80"},
      {"100 / 100", "Claws Bite Deceive", "100 / 40"},
  };
  Check(rules);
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
  battle.me().DoSkill(0);  // nobody taps three times
  battle.Pass(1.5f);
  EXPECT_EQ(before - battle.theirs().CurHP(), 40) << "twice the arrow's damage";
  EXPECT_EQ(battle.Seen(battle.mine()).CurrentStateTag(), battle.mine().CurrentStateTag());
  EXPECT_NEAR(battle.Seen(battle.mine()).CurMP(), battle.mine().CurMP(), 0.1f);
}

namespace {
/// All that a buff may have changed for a while.
std::string Fingerprint(MonsterController& monster) {
  std::string text =
      fmt::format("{} {} {} {}", monster.ModifiableEnergyRecoverRate.GetTotalValue(), monster.LifeStealPct.GetTotalValue(),
                  monster.DynamicEntity().collisionsEnabled, monster.GetCastSpeedModifier() + monster.GetMoveSpeedModifier());
  for (auto& [attribute, level] : monster.Attributes()) text += fmt::format(" {}", level.GetTotalValue());
  for (auto& skill : monster.Skills()) text += fmt::format(" {}/{}", skill->ModifiableMpCost(), skill->ModifiableCastTime());
  return text;
}

int Pick(Random& random, const std::vector<int>& from) { return from[size_t(random.Whole(0, int(from.size()) - 1))]; }

MonsterTeamInBattle RandomTeam(Random& random, int side) {
  std::vector<int> plain, turbos;
  for (const SkillDef& skill : Tables().SkillDefs)
    if (skill.name != "EnergyBlastBeam") (skill.isTurbo ? turbos : plain).push_back(skill.id);
  MonsterTeamInBattle team;
  for (int slot = 0; slot < 3; slot++) {
    auto data =
        std::make_shared<MonsterDataInBattle>(CreateMonster(std::to_string(random.Whole(1, 48)), random.Whole(1, 30)).value());
    data->monsterUID = std::to_string(10 * side + slot);
    data->styleID = random.Whole(0, 4);
    for (int skill = 0; skill < 4; skill++) data->SetSkill(skill, Pick(random, skill < 3 ? plain : turbos));
    for (Attribute attribute : AttributesArray) data->attributeLevels[attribute] = ModifiableIntStat(random.Whole(0, 6));
    team.SetMonster(slot, data);
  }
  return team;
}

/// Presses whatever comes to its mind.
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
    for (MonsterController* monster : {&duel.Monster(0), &duel.OnClient(0)}) monster->Data().curHP = 100;
    std::string server = Fingerprint(duel.Monster(0)), client = Fingerprint(duel.OnClient(0));
    for (int way = 0; way < 3; way++) {
      duel.Monster(0).SetHP(100);
      duel.Monster(0).AddBuff(*duel.Monster(0).GetSkill(0), buff.ID());
      duel.Run(0.2f);
      duel.Monster(0).AddBuff(*duel.Monster(0).GetSkill(0), buff.ID());
      duel.Run(way == 0 ? 0.05f : 0.2f);
      if (way < 2) duel.Monster(0).RemoveBuff(buff.ID());
      duel.Run(way < 2 ? 0.2f : 25);
      if (way == 2 && buff.lifeTimeInSecs == 0) duel.Monster(0).RemoveBuff(buff.ID());
      duel.Run(6);
      EXPECT_EQ(Fingerprint(duel.Monster(0)), server) << way;
      EXPECT_EQ(Fingerprint(duel.OnClient(0)), client) << way;
    }
  }
}

TEST_F(SkillsAndBuffs, SurviveAnyOrder) {
  const char* wanted = std::getenv("BATTLES");  // for a longer look
  for (int seed = 1; seed <= (wanted ? std::atoi(wanted) : 20); seed++) {
    SCOPED_TRACE(seed);
    Random random{uint64_t(seed)};
    std::array<MonsterTeamInBattle, 2> teams{RandomTeam(random, 0), RandomTeam(random, 1)};
    Duel duel(std::move(teams), uint64_t(seed));
    float stuck[2] = {};
    auto isOver = [&] { return duel.players[0]->mMonstersAlive == 0 || duel.players[1]->mMonstersAlive == 0; };
    for (int i = 0; i < 3600 && !isOver(); i++) {
      duel.Run(Duel::tick);
      for (int side : {0, 1}) {
        Act(*duel.players[side], random);
        MonsterController& monster = duel.Monster(side);
        EXPECT_TRUE(monster.CurHP() >= 0 && monster.CurHP() <= monster.MaxHP());
        EXPECT_TRUE(monster.CurMP() >= 0 && monster.CurMP() <= float(monster.MaxMP()));
        EXPECT_LT(glm::length(monster.Position()), 80);
        stuck[side] = monster.CurrentStateTag() == StateTags::IDLE || isOver() ? 0 : stuck[side] + Duel::tick;
        ASSERT_LT(stuck[side], 20) << NameOf(monster.CurrentStateTag()) << " with " << duel.Now();
      }
    }
    duel.Frames(3);
    EXPECT_EQ(duel.Now(true), duel.Now()) << "on the client";
    if (HasFailure() && !wanted) return;
  }
}
