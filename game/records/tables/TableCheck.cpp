/*
 * Looks for contradictions in and between tables that have already been read, and adds a line to
 * the report for each one without changing the rows. CheckTables() builds a TableCheck, whose
 * constructor collects the known ids, and then runs its checks, which compare references, indices,
 * ranges and class names with those ids and with the lists of controller classes. Doubts about CSV
 * tables name the place in the text, for which the text is read again, while those about skills
 * and buffs give the index and name. The rows, the data and the report must outlive the check,
 * which only refers to them.
 */
#include "game/records/tables/TableCheck.h"

#include <map>
#include <unordered_set>

#include "game/base/DataKeys.h"
#include "game/records/TextCodec.h"
#include "game/records/tables/ControllerClasses.h"

namespace {
/// Ids to which other tables may refer. If their own table couldn't be read, every id counts as known.
template <class T> class Known {
 public:
  void Add(const T& id) { m_ids.insert(id); }
  // Without the exception for an empty set, one unreadable table would cause a doubt for each row
  // that refers to it.
  bool Has(const T& id) const { return m_ids.empty() || m_ids.contains(id); }

 private:
  std::unordered_set<T> m_ids;
};

class TableCheck {
 public:
  TableCheck(const TableRows& rows, const TitleData& data, Findings& report);
  void CheckMonsters();
  void CheckLearning();
  void CheckRewards();
  void CheckSkills();
  void CheckBuffs();
  void CheckWhatBattlesNeed();

 private:
  // The record is the row's index in TableRows and also picks the place, so rows have to stand
  // there in the same order and number as in the table's text.
  void DoubtRow(const std::string& key, size_t record, std::string_view column, const std::string& what) {
    m_report.Add(key + ", " + PlacesIn(key)[record] + ", " + std::string(column) + ": " + what);
  }
  /// Tells for each record where it stands in the table's text. This is computed only when there is something to report.
  const std::vector<std::string>& PlacesIn(const std::string& key);
  // The index counts from 0, so the second definition is shown as [1]. The name is added because
  // it is easier to search for.
  void DoubtDef(const std::string& key, size_t record, const std::string& name, const std::string& what) {
    m_report.Add(key + ", [" + std::to_string(record) + "] \"" + name + "\", " + what);
  }
  void CheckRace(const std::string& key, size_t record, std::string_view column, const std::string& id) {
    if (!m_races.Has(id)) DoubtRow(key, record, column, "there is no race \"" + id + "\"");
  }
  // -1 passes because it means that the race has no such attribute. With 5 attributes, -1 to 4
  // would pass, and 5 would be reported.
  void CheckAttribute(size_t record, std::string_view column, int attribute) {
    if (attribute < -1 || attribute >= int(AttributesArray.size()))
      DoubtRow(MONSTER_DEFS_TABLE, record, column, "there is no attribute " + std::to_string(attribute));
  }
  void CheckCurve(size_t record, std::string_view column, int curve, const std::vector<CurveData>& curves) {
    // An empty list of curves can't tell a good index from a bad one, so nothing is reported then.
    // Otherwise the index must be from 0 to the size less 1.
    if (curves.empty() || (curve >= 0 && curve < int(curves.size()))) return;
    DoubtRow(MONSTER_DEFS_TABLE, record, column, "there is no curve " + std::to_string(curve));
  }
  // The two may be equal, which gives a fixed amount. The doubt is put at the column of the upper
  // bound.
  void CheckMost(size_t record, std::string_view column, int least, int most) {
    if (most < least) DoubtRow(CHEST_DEFS_TABLE, record, column, std::to_string(most) + " is below the least");
  }
  /// If several records have the same id, only the first can be found.
  template <class T> void CheckIds(const std::string& key, std::string_view column, const std::vector<T>& records) {
    // The insertion fails for an id that is already in the set, so the doubt is about the later
    // record: with the ids 1, 2, 1 it is the one at index 2.
    std::unordered_set<int> ids;
    for (size_t i = 0; i < records.size(); i++)
      if (!ids.insert(records[i].ID()).second)
        DoubtRow(key, i, column, "there is another " + std::to_string(records[i].ID()) + " above");
  }
  void CheckBuffName(const std::string& key, size_t record, const std::string& name, const std::string& member,
                     const std::string& buff) {
    // An empty name means that no buff is wanted and is no mistake.
    if (!buff.empty() && !m_buffs.Has(buff)) DoubtDef(key, record, name, member + ": there is no buff \"" + buff + "\"");
  }
  void CheckConditions(size_t record, const SkillDef& skill, const std::string& list);
  /// Checks that the class exists, and that the definition has the parameters which it reads.
  template <class T, class F>
  void CheckController(const std::string& key, size_t record, const T& def, const std::vector<ControllerClass>& classes,
                       F hasParam);

  const TableRows& m_rows;
  const TitleData& m_data;
  Findings& m_report;
  // These hold views of the strings in m_rows, not copies, so the rows must not be changed or
  // moved while the check is in use.
  Known<std::string_view> m_races, m_buffs, m_skillNames;
  Known<int> m_skills, m_styles, m_chests;
  // Keeps the places by the table's key, so that a table with many doubts is read again only once.
  std::map<std::string, std::vector<std::string>> m_places;
};

// The sets are filled before any check runs because tables refer to each other in both directions:
// a skill names its buff, and a buff can list skills that it excludes.
TableCheck::TableCheck(const TableRows& rows, const TitleData& data, Findings& report)
    : m_rows(rows), m_data(data), m_report(report) {
  for (const MonsterDef& race : rows.monsters) m_races.Add(race.monsterRaceID);
  for (const BuffDef& buff : rows.buffs) m_buffs.Add(buff.name);
  for (const SkillDef& skill : rows.skills) {
    m_skills.Add(skill.id);
    m_skillNames.Add(skill.name);
  }
  for (const BattleStyleDef& style : rows.styles) m_styles.Add(style.id);
  for (const ChestDef& chest : rows.chests) m_chests.Add(chest.id);
}

const std::vector<std::string>& TableCheck::PlacesIn(const std::string& key) {
  std::vector<std::string>& places = m_places[key];
  // Empty means that this table's places haven't been worked out yet. The reference stays valid
  // when other tables are added, as a std::map doesn't move its elements.
  if (!places.empty()) return places;
  std::string text = PlainText(m_data.at(key)).value_or("");
  CsvRows rows(text);
  std::vector<std::string> cells;
  // What this reading finds is dropped, so it doesn't get into the report; only the places are
  // wanted here.
  Findings known;
  while (rows.Next(cells, known)) places.push_back(rows.Place());
  return places;
}

void TableCheck::CheckMonsters() {
  for (size_t i = 0; i < m_rows.monsters.size(); i++) {
    const MonsterDef& race = m_rows.monsters[i];
    // The id is kept as text and compared as text elsewhere, so one that isn't a number would
    // otherwise pass through unnoticed.
    if (!ParseNumber<int>(race.monsterRaceID)) DoubtRow(MONSTER_DEFS_TABLE, i, "monsterRaceID", "expected a number");
    CheckAttribute(i, "mainAttribute1", race.mainAttribute1);
    CheckAttribute(i, "mainAttribute2", race.mainAttribute2);
    CheckCurve(i, "levelUpCurve", race.levelUpCurve, m_rows.levelUp);
    CheckCurve(i, "goldLevelUpCurve", race.goldLevelUpCurve, m_rows.levelUp);
    CheckCurve(i, "attributePointsCurve", race.attributePointsCurve, m_rows.attributePoints);
    CheckCurve(i, "hpGrowthCurve", race.hpGrowthCurve, m_rows.growth);
    CheckCurve(i, "mpGrowthCurve", race.mpGrowthCurve, m_rows.growth);
    CheckCurve(i, "energyRecoverGrowthCurve", race.energyRecoverGrowthCurve, m_rows.growth);
  }
  for (size_t i = 0; i < m_rows.evolutions.size(); i++) {
    // Both ends of an evolution must exist: the race that changes and the one that it becomes.
    CheckRace(MONSTER_EVOLUTIONS_TABLE, i, "monsterRaceID", m_rows.evolutions[i].monsterRaceID);
    CheckRace(MONSTER_EVOLUTIONS_TABLE, i, "evoMonsterRaceID", m_rows.evolutions[i].evoMonsterRaceID);
  }
}

void TableCheck::CheckLearning() {
  for (size_t i = 0; i < m_rows.skillLearning.size(); i++) {
    const MonsterSkillDef& learning = m_rows.skillLearning[i];
    CheckRace(SKILL_REQUIREMENTS_TABLE, i, "MonsterRaceID", learning.MonsterRaceID);
    if (!m_skills.Has(learning.SkillId))
      DoubtRow(SKILL_REQUIREMENTS_TABLE, i, "SkillId", "there is no skill " + std::to_string(learning.SkillId));
  }
  for (size_t i = 0; i < m_rows.styleLearning.size(); i++) {
    const StyleLearningDef& learning = m_rows.styleLearning[i];
    CheckRace(STYLE_LEARNING_DEFS_TABLE, i, "MonsterRaceID", learning.MonsterRaceID);
    if (!m_styles.Has(learning.StyleId))
      DoubtRow(STYLE_LEARNING_DEFS_TABLE, i, "StyleId", "there is no style " + std::to_string(learning.StyleId));
  }
  CheckIds(BATTLE_STYLE_DEFS_TABLE, "id", m_rows.styles);
  // The name of a style has to match a class in the code, so adding a row to the table isn't
  // enough for a new style.
  for (size_t i = 0; i < m_rows.styles.size(); i++)
    if (!FindController(Controllers().styles, m_rows.styles[i].name))
      DoubtRow(BATTLE_STYLE_DEFS_TABLE, i, "name", "there is no style class \"" + m_rows.styles[i].name + "\"");
}

void TableCheck::CheckRewards() {
  CheckIds(RANK_DEFS_TABLE, "arena", m_rows.ranks);
  CheckIds(CHEST_DEFS_TABLE, "id", m_rows.chests);
  CheckIds(BUNDLE_DEFS_TABLE, "id", m_rows.bundles);
  CheckIds(EGG_DEFS_TABLE, "id", m_rows.eggs);
  for (size_t i = 0; i < m_rows.chests.size(); i++) {
    const ChestDef& chest = m_rows.chests[i];
    // ChestDef keeps the type as text, so reading the table accepts any word, and a wrong one
    // shows up here. Case is ignored: "shop_mega" matches Shop_Mega.
    auto named = [&](auto& type) { return Iequals(type.name, chest.chestType); };
    // The null pointer carries only the type, which selects the names of ChestType.
    if (!std::ranges::any_of(EnumNames(static_cast<const ChestType*>(nullptr)), named))
      DoubtRow(CHEST_DEFS_TABLE, i, "chestType", "there is no type \"" + chest.chestType + "\"");
    CheckMost(i, "gold_Max", chest.gold_Min, chest.gold_Max);
    CheckMost(i, "gems_Max", chest.gems_Min, chest.gems_Max);
    CheckMost(i, "candy_Max", chest.candy_Min, chest.candy_Max);
    CheckMost(i, "stones_Max", chest.stones_Min, chest.stones_Max);
  }
  // A number outside the enum has no name. EPIC is 3, so 4 would be reported.
  for (size_t i = 0; i < m_rows.eggs.size(); i++)
    if (NameOf(m_rows.eggs[i].eggTag).empty())
      DoubtRow(EGG_DEFS_TABLE, i, "eggTag", "there is no rarity " + std::to_string(int(m_rows.eggs[i].eggTag)));
  for (size_t i = 0; i < m_rows.seasonEnds.size(); i++)
    if (!m_chests.Has(m_rows.seasonEnds[i].rewardChestID))
      DoubtRow(SEASON_END_DEFS_TABLE, i, "rewardChestID",
               "there is no chest " + std::to_string(m_rows.seasonEnds[i].rewardChestID));
}

// Serves skills and buffs alike. They differ in where a parameter may be, so the caller passes
// hasParam to answer that.
template <class T, class F>
void TableCheck::CheckController(const std::string& key, size_t record, const T& def, const std::vector<ControllerClass>& classes,
                                 F hasParam) {
  const ControllerClass* controller = FindController(classes, def.controllerScript);
  // Without the class it isn't known which parameters are read, so the check of this definition
  // ends here, and its scalings aren't looked at either.
  if (!controller) return DoubtDef(key, record, def.name, "controllerScript: there is no class \"" + def.controllerScript + "\"");
  // The parameters of a class are one text with spaces between the names. Empty pieces are
  // skipped, so a class without parameters asks for nothing.
  for (std::string_view param : Split(controller->params, ' '))
    if (!param.empty() && !hasParam(param))
      DoubtDef(key, record, def.name,
               "custom: " + std::string(controller->name) + " reads " + std::string(param) + ", which is missing");
  // A scaling finds its parameter by name, so a misspelt name would leave the intended one without
  // growth.
  for (const AttributeScaledParam& scaling : def.attributeScaledParams)
    if (!hasParam(scaling.paramName))
      DoubtDef(key, record, def.name, "attributeScaledParams: there is no parameter \"" + scaling.paramName + "\"");
}

void TableCheck::CheckSkills() {
  const std::string key = SKILL_DEFS_TABLE;
  for (size_t i = 0; i < m_rows.skills.size(); i++) {
    const SkillDef& skill = m_rows.skills[i];
    // For a skill, a parameter counts as present only if it is in custom.
    CheckController(key, i, skill, Controllers().skills, [&](std::string_view param) { return skill.custom.Has(param); });
    if (!FindController(Controllers().skills, skill.auxControllerScript))
      DoubtDef(key, i, skill.name, "auxControllerScript: there is no class \"" + skill.auxControllerScript + "\"");
    if (skill.controllerScript.starts_with("Empty")) {  // a class like "EmptyCopycat" does nothing without its partner "Copycat"
      // Cuts off the five letters of "Empty". For a class called just "Empty" the rest is empty,
      // so the skill passes only if it has no auxiliary script.
      std::string partner = skill.controllerScript.substr(5);
      if (partner != skill.auxControllerScript)
        DoubtDef(key, i, skill.name, "auxControllerScript: " + skill.controllerScript + " needs " + partner);
    }
    CheckBuffName(key, i, skill.name, "buffName", skill.buffName);
    // Both lists have the same form, with conditions as names and their arguments as values.
    for (const char* list : {"when", "unless"}) CheckConditions(i, skill, list);
  }
}

void TableCheck::CheckConditions(size_t record, const SkillDef& skill, const std::string& list) {
  for (auto& [name, value] : skill.ai[list].members()) {
    const ControllerClass* condition = FindController(Controllers().conditions, name);
    std::string place = "ai." + list + "." + name;
    // There is no early return here, so the next two tests have to make sure that the condition
    // was found before they use it.
    if (!condition) DoubtDef(SKILL_DEFS_TABLE, record, skill.name, place + ": there is no such condition");
    // For conditions, params holds the kind of argument, "number" or "buff", and not a list of
    // names as it does for skills and buffs.
    if (condition && condition->params == "number" && !value.AsNumber())
      DoubtDef(SKILL_DEFS_TABLE, record, skill.name, place + ": expected a number");
    if (condition && condition->params == "buff") CheckBuffName(SKILL_DEFS_TABLE, record, skill.name, place, value.AsText());
  }
}

void TableCheck::CheckBuffs() {
  const std::string key = BUFFS_TABLE;
  for (size_t i = 0; i < m_rows.buffs.size(); i++) {
    const BuffDef& buff = m_rows.buffs[i];
    CheckController(key, i, buff, Controllers().buffs,
                    [&](std::string_view param) { return buff.custom.Has(param) || buff.perLevelParams.contains(param); });
    CheckBuffName(key, i, buff.name, "buffProducedName", buff.buffProducedName);
    std::vector<std::string> excluded;
    // The parameter's text is itself read as a JSON list, so ["a","b"] gives two names. If the
    // parameter is missing, the list stays empty and the loop below has nothing to do.
    if (buff.custom.Has("exludedSkills") && !ReadJson(buff.custom["exludedSkills"].AsText(), excluded).Empty())
      DoubtDef(key, i, buff.name, "custom.exludedSkills: expected a list of names");
    for (const std::string& skill : excluded)
      if (!m_skillNames.Has(skill)) DoubtDef(key, i, buff.name, "custom.exludedSkills: there is no skill \"" + skill + "\"");
  }
}

// These names are fixed here, and no row refers to them, so the checks of references can't notice
// that one is missing. The doubts name just the table, as there is no record to point at. If a
// table gave no names at all, Has() accepts everything and nothing is reported for it.
void TableCheck::CheckWhatBattlesNeed() {
  for (std::string_view name : {"EnergyBlast", "EnergyBlastBeam", "Earthquake", "Graze"})
    if (!m_skillNames.Has(name))
      m_report.Add(std::string(SKILL_DEFS_TABLE) + ": battles need the skill \"" + std::string(name) + "\"");
  for (std::string_view name :
       {"FuryBuff", "LifeLeechBuff", "FlyBuff", "DigBuff", "DigJump", "EnergyBlastCharge", "ElectrifyStun", "VortexBuff",
        "VortexExplosionBuff", "SuperOrbBuff", "WaterOrbBuff", "FireOrbBuff", "EvilOrbBuff", "ElectricOrbBuff", "RockOrbBuff",
        "ColorChange1", "ColorChange2", "ColorChange3"})
    if (!m_buffs.Has(name)) m_report.Add(std::string(BUFFS_TABLE) + ": battles need the buff \"" + std::string(name) + "\"");
}
}  // namespace

// The checks don't depend on each other's results, so their order decides only the order of the
// lines in the report. A new check has to be called here to take effect.
void CheckTables(const TableRows& rows, const TitleData& data, Findings& report) {
  TableCheck check(rows, data, report);
  check.CheckMonsters();
  check.CheckLearning();
  check.CheckRewards();
  check.CheckSkills();
  check.CheckBuffs();
  check.CheckWhatBattlesNeed();
}
