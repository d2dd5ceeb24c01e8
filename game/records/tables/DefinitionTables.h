#pragma once
#include "game/records/tables/BuffDef.h"
#include "game/records/tables/DataList.h"
#include "game/records/tables/MonsterDef.h"
#include "game/records/tables/RewardDefs.h"
#include "game/records/tables/SkillDef.h"
#include "game/records/tables/TitleData.h"

/// All definitions of a title. They are read and checked together, never change, and are shared by all who need them.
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
  std::vector<CurveData> AttributeLevelUpCostCurves;  // the first is for ordinary attributes, the second for main ones
  std::vector<CurveData> TotalMonsterAttributePointsPerLevelCurves;
  DataList<BuffDef> BuffDefs;
};

/// Null if a table is missing or can't be used. The report lists all errors in all tables, and also what only looks wrong, like
/// unknown names. Those only harm the one thing that needs them.
std::shared_ptr<const DefinitionTables> ReadDefinitionTables(const TitleData& data, Findings& report);
