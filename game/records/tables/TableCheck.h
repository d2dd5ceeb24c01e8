#pragma once
#include "game/records/tables/DefinitionTables.h"

/// All rows of all tables as they were read, before unused ones are removed.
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

/// Reports names and references to things that don't exist, and numbers that can't be right. Changes nothing.
void CheckTables(const TableRows& rows, const TitleData& data, Findings& report);
