#include "game/data/MonsterGrowth.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "game/base/DataUtils.h"
#include "game/data/LocalizationManager.h"

MonsterGrowth::MonsterGrowth(const MonsterData& monster) {
  const DefinitionTables& tables = Tables();
  const MonsterDef* race = tables.MonsterDefs[monster.monsterRaceID];
  if (!race) return;
  const CurveData& hpCurve = CurveAt(tables.mGrowthCurves, race->hpGrowthCurve);
  const CurveData& pointCurve = CurveAt(tables.TotalMonsterAttributePointsPerLevelCurves, race->attributePointsCurve);
  const CurveData& candyCurve = CurveAt(tables.MonsterLevelUpCurves, race->levelUpCurve);
  hp = int(hpCurve[monster.level]);
  points = int(pointCurve[monster.level]);
  for (const MonsterEvolutionDef& each : tables.MonsterEvolutionDefs)
    if (!evolution && each.monsterRaceID == race->monsterRaceID && monster.level >= each.evoLevel) evolution = &each;
  if (int(candyCurve.values.size()) <= monster.level) return;
  nextHp = int(hpCurve[monster.level + 1]);
  nextPoints = int(pointCurve[monster.level + 1]);
  candy = int(MonsterData::GetCandyForCurrentLevel(monster.level, monster.totalCandy, candyCurve));
  candyNeeded = int(candyCurve[monster.level + 1]);
  gold = int(CurveAt(tables.MonsterLevelUpCurves, race->goldLevelUpCurve)[monster.level + 1]);
}

std::string NameOfMonster(const MonsterData& monster) {
  const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID];
  return IsAValidNickname(monster.nickName) || !race ? monster.nickName.text() : race->name;
}

std::string LevelText(int level) { return GetLocalizedValue("level") + " " + std::to_string(level); }

Asset<Sprite> CardOfRace(std::string_view race) {
  static constexpr const char* colours[] = {"grey",   "orange", "blue",   "green",  "blue", "red",  "purple", "yellow",
                                            "purple", "purple", "purple", "yellow", "red",  "grey", "blue",   "green"};
  const MonsterDef* def = Tables().MonsterDefs[std::string(race)];
  size_t attribute = def ? size_t(def->mainAttribute1) : 0;
  return Assets().Now<Sprite>(std::string("panels/card_") + colours[std::min(attribute, std::size(colours) - 1)]);
}
