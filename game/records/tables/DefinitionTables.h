#pragma once
#include "game/records/tables/BuffDef.h"
#include "game/records/tables/DataList.h"
#include "game/records/tables/MonsterDef.h"
#include "game/records/tables/RewardDefs.h"
#include "game/records/tables/SkillDef.h"
#include "game/records/tables/TitleData.h"

/// The definition tables' keys in the title data.
struct TableKeys {
  std::string RANK_DEFS_TABLE = "RankDefs";
  std::string SEASON_END_DEFS_TABLE = "SeasonEndDefs";
  std::string BATTLE_STYLE_DEFS_TABLE = "battleStyleDefs";
  std::string STYLE_LEARNING_DEFS_TABLE = "styleLearningDefs";
  std::string CHEST_DEFS_TABLE = "ChestDefs";
  std::string BUNDLE_DEFS_TABLE = "BundleDefs";
  std::string EGG_DEFS_TABLE = "EggDefs";
  std::string SKILL_REQUIREMENTS_TABLE = "SkillRequirementDefs";
  std::string MONSTER_DEFS_TABLE = "MonsterDefs";
  std::string MONSTER_EVOLUTIONS_TABLE = "MonsterEvolutions";
  std::string GROWTH_CURVES_TABLE = "GrowthCurves";
  std::string SKILL_DEFS_TABLE = "SkillDefs";
  std::string LEVEL_UP_CURVES_TABLE = "LevelUpCurves";
  std::string ATTRIBUTE_LEVEL_UP_CURVES_TABLE = "attributeLevelUpCurves";
  std::string MONSTER_ATTRIBUTE_POINTS_CURVES_TABLE = "monsterAttributePointsCurves";
  std::string BUFFS_TABLE = "BuffDefs";
};

/// All definitions of one title. Read and checked together, never changed afterwards, shared by all who need them.
struct DefinitionTables {
  DataList<RankDef> RankDefs;
  std::vector<SeasonEndDef> SeasonEndDefs;
  DataList<BattleStyleDef> BattleStyleDefs;
  std::vector<StyleLearningDef> StyleLearningDefs;
  DataList<ChestDef> ChestDefs;
  DataList<BundleDef> BundleDefs;
  DataList<EggDef> EggDefs;
  std::vector<MonsterSkillDef> MonsterSkillDefs;
  DataList<MonsterDef> MonsterDefs;  // without disabled races
  std::vector<MonsterEvolutionDef> MonsterEvolutionDefs;
  std::vector<CurveData> mGrowthCurves;
  DataList<SkillDef> SkillDefs;
  std::vector<CurveData> MonsterLevelUpCurves;
  std::vector<CurveData> AttributeLevelUpCostCurves;  // 0: ordinary attributes, 1: a race's main ones
  std::vector<CurveData> TotalMonsterAttributePointsPerLevelCurves;
  DataList<BuffDef> BuffDefs;
};

/// None when a table is missing or can't be used. The report names all that is wrong in any table, also what only looks
/// wrong: unknown names and references, which cost no more than the one thing that needs them.
std::shared_ptr<const DefinitionTables> ReadDefinitionTables(const TitleData& data, Findings& report, const TableKeys& keys = {});
