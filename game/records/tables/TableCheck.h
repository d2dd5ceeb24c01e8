#pragma once
#include "game/records/tables/DefinitionTables.h"

/// All rows of all tables, as they were read.
struct TableRows {
  std::vector<RankDef> ranks;
  std::vector<SeasonEndDef> seasonEnds;
  std::vector<BattleStyleDef> styles;
  std::vector<StyleLearningDef> styleLearning;
  std::vector<ChestDef> chests;
  std::vector<BundleDef> bundles;
  std::vector<EggDef> eggs;
  std::vector<MonsterSkillDef> skillLearning;
  std::vector<MonsterDef> monsters;
  std::vector<MonsterEvolutionDef> evolutions;
  std::vector<CurveData> growth;
  std::vector<SkillDef> skills;
  std::vector<CurveData> levelUp;
  std::vector<CurveData> attributeLevelUp;
  std::vector<CurveData> attributePoints;
  std::vector<BuffDef> buffs;
};

/// Looks for names and references that lead nowhere, and for numbers that can't be meant. Changes nothing.
void CheckTables(const TableRows& rows, const TitleData& data, Findings& report);
