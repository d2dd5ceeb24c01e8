#include "game/records/tables/DefinitionTables.h"

#include <ranges>

#include "engine/testing/Testing.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/ControllerClasses.h"
#include "game/records/tables/TableFiles.h"

namespace {
const TitleData& SampleData() {
  static const TitleData data = GetTitleDataDictionaryFromFiles("content", true);
  return data;
}

/// Gives the sample tables with one of them replaced.
TitleData With(const std::string& key, const std::string& table) {
  TitleData data = SampleData();
  data[key] = table;
  return data;
}

std::vector<std::string> FindingsOf(const TitleData& data) {
  Findings report;
  ReadDefinitionTables(data, report);
  return report.List();
}
}  // namespace

TEST(DefinitionTables, SampleTablesAreSound) {
  Findings report;
  auto tables = ReadDefinitionTables(SampleData(), report);
  for (const std::string& finding : report.List()) ADD_FAILURE() << finding;
  ASSERT_TRUE(tables);
  EXPECT_EQ(tables->MonsterDefs["34"]->name, "Starlet");
  EXPECT_EQ(tables->SkillDefs[69]->name, "Dodge");
  EXPECT_TRUE(tables->SkillDefs[69]->HasAITag("defend"));
  EXPECT_EQ(tables->SkillDefs[3]->interruptFlags, InterruptFlags(3));
  EXPECT_EQ(tables->BuffDefs[NameHash("FuryBuff")]->name, "FuryBuff");
  EXPECT_EQ(tables->BuffDefs.Share(1), nullptr);
}

/// Whoever has paid for a skill keeps it when the monster evolves, at the same level. It may evolve later than it could.
TEST(DefinitionTables, EvolvingCostsNoBoughtSkill) {
  Findings report;
  auto tables = ReadDefinitionTables(SampleData(), report);
  ASSERT_TRUE(tables);
  constexpr int roomOnThePage = 16;
  for (const MonsterEvolutionDef& evolution : tables->MonsterEvolutionDefs) {
    auto of = [](const std::string& race) {
      return [&race](const MonsterSkillDef& skill) { return skill.MonsterRaceID == race; };
    };
    auto later = tables->MonsterSkillDefs | std::views::filter(of(evolution.evoMonsterRaceID));
    EXPECT_LE(std::ranges::distance(later), roomOnThePage) << evolution.evoMonsterRaceID;
    for (const MonsterSkillDef& bought : tables->MonsterSkillDefs | std::views::filter(of(evolution.monsterRaceID))) {
      if (bought.Price == 0) continue;
      auto kept = std::ranges::find(later, bought.SkillId, &MonsterSkillDef::SkillId);
      int level = std::max(bought.MinLevel, evolution.evoLevel);
      EXPECT_TRUE(kept != later.end() && kept->MinLevel <= level) << bought.MonsterName << ": " << bought.SkillName;
    }
  }
}

TEST(DefinitionTables, AllFindingsComeTogether) {
  ExpectLog("Error deserializing data (EggDefs). row 3: more cells than columns; row 3, id: no number for this column: \"x\"");
  ExpectLog("Error deserializing data (BuffDefs). bad JSON at line 1");
  ExpectLog("Error deserializing data (SkillDefs). [1]: expected an object, found null");
  ExpectLog("Error. Key (RankDefs) not found in title data.");
  ExpectLog(
      "Error deserializing curve data (attributeLevelUpCurves). row 2, hp: no number: \"much\"; row 4, level 1 is there twice");
  ExpectLog("Error deserializing data (ChestDefs). the compressed text is damaged or too long");
  TitleData data = SampleData();
  data["EggDefs"] = "id,Name\n1,a\nx,b,c\n";
  data["BuffDefs"] = "[{]";
  data["SkillDefs"] = "[{\"id\":1},null]";
  data["attributeLevelUpCurves"] = "level,hp\n1,much\n1,2\n1,3\nnever read";
  data["ChestDefs"] = "H4sInonsense";
  data.erase("RankDefs");
  Findings report;
  EXPECT_EQ(ReadDefinitionTables(data, report), nullptr);
  EXPECT_EQ(report.Count(), 8u) << report.Text();
}

TEST(DefinitionTables, OneTableFullOfMistakesHidesNoOther) {
  ExpectLog("Error deserializing data (SkillRequirementDefs). row 2, Price: no number");
  TitleData data = SampleData();
  data["SkillRequirementDefs"] = "MonsterRaceID,SkillId,Price\n";
  for (int row = 0; row < 200; row++) data["SkillRequirementDefs"] += "1,1,free\n";
  data["SeasonEndDefs"] = "rewardChestID\n500\n";
  std::vector<std::string> findings = FindingsOf(data);
  ASSERT_EQ(findings.size(), 201u);
  EXPECT_EQ(findings.back(), "SeasonEndDefs, row 2, rewardChestID: there is no chest 500");
}

/// Sets the classes that definitions may name, for one test.
struct Known {
  explicit Known(KnownControllers controllers) { Controllers() = std::move(controllers); }
  ~Known() { Controllers() = {}; }
};

TEST(DefinitionTables, DoubtsNameTableRowAndColumn) {
  Known known({.styles = {{"BattleTimeStyle"}, {"LowHPStyle"}, {"ImpatientStyle"}, {"VictoriousStyle"}, {"TeamMateStyle"}}});
  struct Case {
    const char *table, *text, *finding;
  };
  for (auto& [table, text, finding] : std::initializer_list<Case>{
           {"SkillRequirementDefs", "MonsterRaceID,SkillId\n1,1\n\n99,1\n", "row 4, MonsterRaceID: there is no race \"99\""},
           {"SkillRequirementDefs", "MonsterRaceID,SkillId\n1,999\n", "row 2, SkillId: there is no skill 999"},
           {"battleStyleDefs", "id,name\n0,LowHPStyle\n1,LowHPStyle\n2,LowHPStyle\n3,LowHPStyle\n4,Shy\n",
            "row 6, name: there is no style class \"Shy\""},
           {"styleLearningDefs", "MonsterRaceID,StyleId\n1,77\n", "row 2, StyleId: there is no style 77"},
           {"EggDefs", "id,eggTag\n1,3\n1,0\n", "row 3, id: there is another 1 above"},
           {"EggDefs", "id,eggTag\n1,4\n", "row 2, eggTag: there is no rarity 4"},
           {"SeasonEndDefs", "rewardChestID\n500\n", "row 2, rewardChestID: there is no chest 500"},
           {"MonsterEvolutions", "monsterRaceID,evoMonsterRaceID\n1,500\n", "row 2, evoMonsterRaceID: there is no race \"500\""},
       })
    EXPECT_EQ(FindingsOf(With(table, text)), std::vector{std::string(table) + ", " + finding});
}

TEST(DefinitionTables, DoubtsAboutSkillsAndBuffs) {
  Known known({.skills = {{"PawSkill", "moveSpeed"}, {"EmptyCopycat"}, {"EchoSkill"}},
               .conditions = {{"Caster_HasBuff", "buff"}, {"Opponent_HPLessThan", "number"}}});
  TitleData data = SampleData();
  data["SkillDefs"] = R"([{"id":1,"name":"A","controllerScript":"pawSkill","buffName":"Nope",
     "ai":{"when":{"Caster_IsBored":1},"unless":{"Caster_HasBuff":"Nope","Opponent_HPLessThan":"few"}}},
    {"id":3,"name":"C","controllerScript":"EmptyCopycat","auxControllerScript":"EchoSkill"},
    {"id":2,"name":"B","controllerScript":"PawSkill","attributeScaledParams":[{"paramName":"x"}]}])";
  data["SkillRequirementDefs"] = "SkillId\n";
  data["BuffDefs"] = R"([{"name":"Sharpen","custom":{"exludedSkills":["A","Z"]}}])";
  std::vector<std::string> findings = FindingsOf(data);
  for (std::string finding : {
           "SkillDefs, [0] \"A\", controllerScript: there is no class \"pawSkill\"",
           "SkillDefs, [0] \"A\", buffName: there is no buff \"Nope\"",
           "SkillDefs, [0] \"A\", ai.when.Caster_IsBored: there is no such condition",
           "SkillDefs, [0] \"A\", ai.unless.Caster_HasBuff: there is no buff \"Nope\"",
           "SkillDefs, [0] \"A\", ai.unless.Opponent_HPLessThan: expected a number",
           "SkillDefs, [1] \"C\", auxControllerScript: EmptyCopycat needs Copycat",
           "SkillDefs, [2] \"B\", custom: PawSkill reads moveSpeed, which is missing",
           "SkillDefs, [2] \"B\", attributeScaledParams: there is no parameter \"x\"",
           "SkillDefs: battles need the skill \"Graze\"",
           "BuffDefs, [0] \"Sharpen\", custom.exludedSkills: there is no skill \"Z\"",
       })
    EXPECT_TRUE(std::ranges::count(findings, finding)) << finding;
}

TEST(DefinitionTables, DisabledRacesVanishWithTheirEvolutions) {
  TitleData data = SampleData();
  data["MonsterDefs"] = "name,monsterRaceID,disabled\nA,1,0\nB,2,1\nB,2,0\nC,3,1\n";
  data["MonsterEvolutions"] = "monsterRaceID,evoMonsterRaceID\n1,2\n2,3\n";
  data["SkillRequirementDefs"] = data["styleLearningDefs"] = "";
  Findings report;
  auto tables = ReadDefinitionTables(data, report);
  EXPECT_EQ(report.Text(), "");
  ASSERT_TRUE(tables);
  EXPECT_EQ(tables->MonsterDefs.Count(), 2);
  EXPECT_EQ(tables->MonsterDefs["3"], nullptr);
  ASSERT_EQ(tables->MonsterEvolutionDefs.size(), 1u);
  EXPECT_EQ(tables->MonsterDefs["1"]->GetMonsterMovementParams().lastStepMultiplier, 0);
}

TEST(DefinitionTables, NobodyLearnsWhatIsNotThere) {
  TitleData data = SampleData();
  data["SkillRequirementDefs"] = "MonsterRaceID,SkillId\n1,999\n1,69\n";
  data["styleLearningDefs"] = "MonsterRaceID,StyleId\n1,77\n1,0\n";
  Findings report;
  auto tables = ReadDefinitionTables(data, report);
  EXPECT_EQ(report.Count(), 2u) << report.Text();
  ASSERT_EQ(tables->MonsterSkillDefs.size() + tables->StyleLearningDefs.size(), 2u);
  EXPECT_EQ(tables->MonsterSkillDefs[0].SkillId, 69);
}

TEST(DefinitionTables, TwoDefinitionsWithOneIdFail) {
  ExpectLog("Error deserializing data (MonsterDefs). \"Twin\" has the id of \"One\"");
  Findings report;
  EXPECT_EQ(ReadDefinitionTables(With("MonsterDefs", "name,monsterRaceID\nOne,1\nTwin,1\n"), report), nullptr);
}
