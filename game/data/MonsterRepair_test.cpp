#include "game/data/MonsterRepair.h"

#include "engine/testing/Testing.h"
#include "game/base/GameConfig.h"
#include "game/data/GameDataLookups.h"

namespace {
/// Uses small tables: race 1 learns the ordinary skills 1 to 4 and the turbo skill 9, and each attribute level costs one point.
struct MonsterRepairTest : testing::Test {
  MonsterRepairTest() {
    auto skill = [](int id, Attribute attribute, bool turbo) {
      SkillDef def;
      def.id = id;
      def.attribute = attribute;
      def.isTurbo = turbo;
      return def;
    };
    auto learns = [](int skillId, int level, int price, int priority) {
      MonsterSkillDef def;
      def.MonsterRaceID = "1";
      def.SkillId = skillId;
      def.MinLevel = level;
      def.Price = price;
      def.AttributePriority = priority;
      return def;
    };
    CurveData costs, budget{"budget", {{1, 10}, {2, 13}}}, levels{"levels", {{1, 0}, {2, 50}, {3, 60}}};
    for (int level = 1; level < 20; level++) costs.values[level] = float(level);
    MonsterDef race;
    race.monsterRaceID = "1";
    race.mainAttribute1 = race.mainAttribute2 = -1;
    DefinitionTables tables;
    tables.MonsterDefs = DataList(std::vector{race});
    tables.SkillDefs =
        DataList(std::vector{skill(1, Attribute::Fire, false), skill(2, Attribute::Water, false),
                             skill(3, Attribute::Fire, false), skill(4, Attribute::Fire, false), skill(9, Attribute::Bug, true)});
    tables.MonsterSkillDefs = {learns(1, 1, 0, 2), learns(2, 1, 0, 1), learns(3, 2, 0, 1), learns(4, 1, 500, 1),
                               learns(9, 3, 0, 0)};
    tables.StyleLearningDefs = {{"1", 7, 1}, {"1", 8, 3}};
    tables.AttributeLevelUpCostCurves = {costs, costs};
    tables.TotalMonsterAttributePointsPerLevelCurves = {budget};
    tables.MonsterLevelUpCurves = {levels};
    tables.mGrowthCurves = {levels};
    GameDataManager::Instance().SetTables(std::make_shared<DefinitionTables>(std::move(tables)));
  }
  ~MonsterRepairTest() override { GameDataManager::Destroy(); }

  static MonsterData Monster(int level, std::array<int, 4> skills = {-1, -1, -1, -1}) {
    MonsterData monster;
    monster.monsterRaceID = "1";
    monster.level = level;
    for (int slot = 0; slot < 4; slot++) monster.SetSkill(slot, skills[size_t(slot)]);
    return monster;
  }
  static std::array<int, 4> SkillsOf(const MonsterData& monster) {
    return {monster.skillID1, monster.skillID2, monster.skillID3, monster.skillID4};
  }
};
}  // namespace

TEST_F(MonsterRepairTest, SkillsBecomeValid) {
  struct Case {
    int level;
    std::array<int, 4> worn;
    bool valid;
    std::array<int, 4> after;
  };
  for (auto& [level, worn, valid, after] : {
           Case{1, {1, 2, -1, -1}, true, {1, 2, -1, -1}}, Case{1, {2, 1, -1, -1}, true, {2, 1, -1, -1}},
           Case{1, {1, -1, -1, -1}, false, {1, 2, -1, -1}},  // a slot is empty, though there is another skill
           Case{1, {1, 1, -1, -1}, false, {1, 2, -1, -1}},   // a skill is there twice
           Case{1, {1, 2, 4, -1}, true, {1, 2, -1, -1}},     // skill 4 wasn't bought
           Case{3, {9, 1, 2, 9}, false, {1, 2, 3, 9}},       // a turbo skill is in a slot for others
           Case{3, {1, 2, 3, -1}, false, {1, 2, 3, 9}},      // the turbo skill is missing
           Case{3, {1, 2, 3, 77}, false, {1, 2, 3, 9}},      // skill 77 doesn't exist
       }) {
    MonsterData monster = Monster(level, worn);
    EXPECT_EQ(ValidateSkills(monster, true), valid) << testing::PrintToString(worn);
    EXPECT_EQ(SkillsOf(monster), after) << testing::PrintToString(worn);
  }
}

TEST_F(MonsterRepairTest, PointsFollowThePriorities) {
  MonsterData monster = Monster(1, {1, 2, -1, -1});
  AutoAssignAttributePoints(monster);
  EXPECT_EQ(monster.attributeLevels.at(Attribute::Fire).baseValue, 7);
  EXPECT_EQ(monster.attributeLevels.at(Attribute::Water).baseValue, 3);
  EXPECT_EQ(GetAssignedAttributePoints(monster), 10);
  EXPECT_TRUE(ValidateAttributeLevels(monster, true));

  monster.attributeLevels[Attribute::Fire].SetBaseValue(8);
  ExpectLog("has too many attribute points assigned");
  EXPECT_FALSE(ValidateAttributeLevels(monster, true));
  EXPECT_EQ(monster.attributeLevels.at(Attribute::Fire).baseValue, 7);
  monster.attributeLevels[Attribute::Fire].SetBaseValue(500);
  EXPECT_FALSE(ValidateAttributeLevels(monster, true));
  EXPECT_EQ(monster.attributeLevels.at(Attribute::Fire).baseValue, 7);

  const MonsterDef& race = *Tables().MonsterDefs["1"];
  EXPECT_EQ(TryToLevelUpAttribute(0, Attribute::Rock, race, monster), 0);
  EXPECT_EQ(TryToLevelUpAttribute(1, Attribute::Rock, race, monster), 0);
  EXPECT_EQ(TryToLevelUpAttribute(100, Attribute::Rock, race, monster), 83) << "18 levels are all there is";
  MonsterData idle = Monster(1);
  AutoAssignAttributePoints(idle);
  EXPECT_TRUE(idle.attributeLevels.empty());
}

TEST_F(MonsterRepairTest, StylesComeWithLevels) {
  MonsterData monster = Monster(1);
  monster.styleID = 8;
  EXPECT_FALSE(ValidateStyle(monster));
  EXPECT_EQ(monster.styleID, 7);
  EXPECT_TRUE(ValidateStyle(monster));
  monster.level = 0;
  EXPECT_FALSE(ValidateStyle(monster));
  EXPECT_EQ(monster.styleID, -1);
  EXPECT_EQ(GetNextStyleToLearn(monster), 7);
}

TEST_F(MonsterRepairTest, TeamsAreCleanedAndFilled) {
  MonsterList pool;
  for (const char* uid : {"a", "b", "c", "d", "e", "f", "g"}) {
    pool.push_back(std::make_shared<MonsterData>(Monster(1)));
    pool.back()->monsterUID = uid;
  }
  auto repaired = [&](const std::string& uids, size_t owned) {
    MonsterTeamData team;
    for (char uid : uids) team.monsterEntries.emplace_back().MonsterUID = std::string(1, uid);
    CompleteTeamIfNeeded(MonsterList(pool.begin(), pool.begin() + int(owned)), team);
    std::string after;
    for (auto& entry : team.monsterEntries) after += entry.MonsterUID.text();
    return after;
  };
  EXPECT_EQ(repaired("", 3), "abc");
  EXPECT_EQ(repaired("fcxc", 7), "fcabd") << "x was sold, c stands there twice";
  EXPECT_EQ(repaired("gfedcba", 7), "gfedcba") << "more than five may stay";
  EXPECT_EQ(SkillsOf(*pool[0]), (std::array{1, 2, -1, -1}));
}

TEST_F(MonsterRepairTest, BattleMonstersFollowTheCurves) {
  auto monster = CreateMonster("1", 99);
  EXPECT_EQ(monster->level, 3);
  EXPECT_EQ(monster->maxHP, 60);
  EXPECT_EQ(monster->curMP, 2);
  EXPECT_EQ(SkillsOf(*monster), (std::array{1, 2, 3, 4}));
  EXPECT_EQ(CreateMonster("1", 0)->level, 1);
  EXPECT_FALSE(CreateMonster("2", 1));
  EXPECT_EQ(GetNextSkillToLearn(Monster(1)), 3);
  EXPECT_EQ(GetNextSkillToLearn(Monster(3)), -1);
  MonsterData fed = Monster(1);
  fed.totalCandy = 109;
  EXPECT_FALSE(MonsterHasExperienceToMaxLevel(fed));
  fed.totalCandy++;
  EXPECT_TRUE(MonsterHasExperienceToMaxLevel(fed));
}

TEST(GameDataLookups, RanksByFame) {
  using enum VisualRank;
  for (auto [fame, rank] : {std::pair{-5, BRONZE_1},
                            {0, BRONZE_1},
                            {99, BRONZE_1},
                            {100, BRONZE_2},
                            {3099, STAR_2},
                            {3100, STAR_3},
                            {3499, STAR_3},
                            {3500, SUPERSTAR},
                            {100000, SUPERSTAR}})
    EXPECT_EQ(GetVisualRankFromFame(fame), rank) << fame;
}

TEST(GameDataLookups, EvolutionsInACircleEnd) {
  DefinitionTables tables;
  tables.MonsterEvolutionDefs = {{1, "1", "2", 0, 0}, {1, "2", "3", 0, 0}, {2, "7", "8", 0, 0}, {2, "8", "7", 0, 0}};
  GameDataManager::Instance().SetTables(std::make_shared<DefinitionTables>(tables));
  EXPECT_EQ(GetFirstPreevoRaceIdFromMonster("3"), "1");
  EXPECT_EQ(GetAmountOfPreevosFromMonster("3"), 2);
  EXPECT_EQ(GetFirstPreevoRaceIdFromMonster("5"), "5");
  EXPECT_EQ(GetFirstPreevoRaceIdFromMonster("8"), "7");
  GameDataManager::Destroy();
}
