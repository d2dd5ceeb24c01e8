#include "game/records/tables/DefinitionTables.h"

#include <unordered_set>

#include "game/base/DataKeys.h"
#include "game/records/tables/TableCheck.h"

namespace {
/// Reads one table after another. If one can't be read, the others still are, so that all errors are reported.
class TableReading {
 public:
  TableReading(const TitleData& data, Findings& report) : m_data(data), m_report(report) {}

  template <class T> void Csv(const std::string& key, std::vector<T>& out) {
    m_failed |= !DeserializeFromTitleDataCSV(key, m_data, out, m_report);
  }
  template <class T> void Json(const std::string& key, std::vector<T>& out) {
    m_failed |= !DeserializeFromTitleDataJSON(key, m_data, out, m_report);
  }
  void Curves(const std::string& key, std::vector<CurveData>& out) {
    m_failed |= !DeserializeCurveFromTitleData(key, m_data, out, m_report);
  }
  void Fail(const std::string& key, const Findings& wrong) {
    if (wrong.Empty()) return;
    ReportTable(key, "data", wrong, m_report);
    m_failed = true;
  }
  bool failed() const { return m_failed; }

 private:
  const TitleData& m_data;
  Findings& m_report;
  bool m_failed = false;
};

TableRows ReadRows(TableReading& reading) {
  TableRows rows;
  reading.Csv(RANK_DEFS_TABLE, rows.ranks);
  reading.Csv(SEASON_END_DEFS_TABLE, rows.seasonEnds);
  reading.Csv(BATTLE_STYLE_DEFS_TABLE, rows.styles);
  reading.Csv(STYLE_LEARNING_DEFS_TABLE, rows.styleLearning);
  reading.Csv(CHEST_DEFS_TABLE, rows.chests);
  reading.Csv(BUNDLE_DEFS_TABLE, rows.bundles);
  reading.Csv(EGG_DEFS_TABLE, rows.eggs);
  reading.Csv(SKILL_REQUIREMENTS_TABLE, rows.skillLearning);
  reading.Csv(MONSTER_DEFS_TABLE, rows.monsters);
  reading.Csv(MONSTER_EVOLUTIONS_TABLE, rows.evolutions);
  reading.Curves(GROWTH_CURVES_TABLE, rows.growth);
  reading.Json(SKILL_DEFS_TABLE, rows.skills);
  reading.Curves(LEVEL_UP_CURVES_TABLE, rows.levelUp);
  reading.Curves(ATTRIBUTE_LEVEL_UP_CURVES_TABLE, rows.attributeLevelUp);
  reading.Curves(MONSTER_ATTRIBUTE_POINTS_CURVES_TABLE, rows.attributePoints);
  reading.Json(BUFFS_TABLE, rows.buffs);
  return rows;
}

/// If two records have the same id, only one of them could be found.
template <class T> Findings FindDoubles(const std::vector<T>& records) {
  std::unordered_map<typename DataList<T>::Key, const T*> known;
  Findings doubles;
  for (const T& record : records) {
    auto [other, isNew] = known.try_emplace(record.ID(), &record);
    if (!isNew) doubles.Add("\"" + record.name + "\" has the id of \"" + other->second->name + "\"");
  }
  return doubles;
}

Findings PrepareSkills(std::vector<SkillDef>& skills) {
  Findings wrong;
  for (SkillDef& skill : skills) {
    skill.ProcessInterruptFlags();
    if (skill.ai.Has("tags") && !ReadJson(skill.ai["tags"].AsText(), skill.aiTags).Empty())
      wrong.Add("\"" + skill.name + "\": ai.tags is no list of texts");
  }
  return wrong;
}

/// Removes rows that name something unknown.
template <class Row, class Def, class Id> void DropUnknown(std::vector<Row>& rows, const std::vector<Def>& defs, Id Row::*id) {
  std::unordered_set<int> known;
  for (const Def& def : defs) known.insert(def.ID());
  std::erase_if(rows, [&](const Row& row) { return !known.contains(row.*id); });
}

/// Removes what the client can't use: disabled races, and whatever belongs to a race, skill or style that doesn't exist.
void DropUnused(TableRows& rows) {
  DropUnknown(rows.skillLearning, rows.skills, &MonsterSkillDef::SkillId);
  DropUnknown(rows.styleLearning, rows.styles, &StyleLearningDef::StyleId);
  std::erase_if(rows.monsters, [](const MonsterDef& race) { return race.disabled != 0; });
  std::unordered_set<std::string_view> races;
  for (const MonsterDef& race : rows.monsters) races.insert(race.monsterRaceID);
  std::erase_if(rows.evolutions, [&](const MonsterEvolutionDef& evolution) {
    return !races.contains(evolution.monsterRaceID) || !races.contains(evolution.evoMonsterRaceID);
  });
}

std::shared_ptr<const DefinitionTables> Share(TableRows rows) {
  return std::make_shared<DefinitionTables>(DefinitionTables{
      DataList(std::move(rows.ranks)),
      std::move(rows.seasonEnds),
      DataList(std::move(rows.styles)),
      std::move(rows.styleLearning),
      DataList(std::move(rows.chests)),
      DataList(std::move(rows.bundles)),
      DataList(std::move(rows.eggs)),
      std::move(rows.skillLearning),
      DataList(std::move(rows.monsters)),
      std::move(rows.evolutions),
      std::move(rows.growth),
      DataList(std::move(rows.skills)),
      std::move(rows.levelUp),
      std::move(rows.attributeLevelUp),
      std::move(rows.attributePoints),
      DataList(std::move(rows.buffs)),
  });
}
}  // namespace

std::shared_ptr<const DefinitionTables> ReadDefinitionTables(const TitleData& data, Findings& report) {
  TableReading reading(data, report);
  TableRows rows = ReadRows(reading);
  reading.Fail(SKILL_DEFS_TABLE, PrepareSkills(rows.skills));
  CheckTables(rows, data, report);
  DropUnused(rows);
  reading.Fail(MONSTER_DEFS_TABLE, FindDoubles(rows.monsters));
  reading.Fail(SKILL_DEFS_TABLE, FindDoubles(rows.skills));
  reading.Fail(BUFFS_TABLE, FindDoubles(rows.buffs));
  return reading.failed() ? nullptr : Share(std::move(rows));
}
