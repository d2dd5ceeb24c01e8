#include "game/data/MonsterRepair.h"

#include <unordered_set>

#include "engine/base/Log.h"
#include "game/data/GameDataLookups.h"

void CompleteTeamIfNeeded(const MonsterList& pool, MonsterTeamData& team) {
  std::unordered_map<std::string_view, const MonsterData*> owned;
  for (auto& monster : pool) owned.emplace(std::string_view(monster->monsterUID), monster.get());
  std::unordered_set<std::string_view> inTeam;
  std::vector<MonsterTeamEntry>& entries = team.monsterEntries;
  std::erase_if(entries, [&](const MonsterTeamEntry& entry) {
    auto monster = owned.find(std::string_view(entry.MonsterUID));
    return monster == owned.end() || !inTeam.insert(monster->first).second;
  });
  for (MonsterTeamEntry& entry : entries)
    if (entry.selectedSkin.empty()) entry.selectedSkin = owned[std::string_view(entry.MonsterUID)]->selectedSkin;

  size_t wanted = std::min(pool.size(), size_t(MonsterTeamData::MAX_MONSTERS_PER_TEAM));
  for (size_t i = 0; i < pool.size() && entries.size() < wanted; i++) {
    MonsterData& monster = *pool[i];
    if (inTeam.contains(std::string_view(monster.monsterUID))) continue;
    AssignDefaultSkills(monster);
    ValidateStyle(monster);
    AutoAssignAttributePoints(monster);
    AssignBaseSkin(monster);
    entries.emplace_back(monster).selectedChromaOption = 0;
    inTeam.insert(std::string_view(monster.monsterUID));
  }
}

// --- Skills ---

namespace {
bool IsOfKind(int skillId, bool turbo) {
  const SkillDef* skill = Tables().SkillDefs[skillId];
  return skill && skill->isTurbo == turbo;
}

/// Gives the skills that the monster can use at its level because they are free or bought, in the table's order.
std::vector<int> AvailableSkills(const MonsterData& monster) {
  std::vector<int> skills;
  for (const MonsterSkillDef& def : Tables().MonsterSkillDefs)
    if (def.MonsterRaceID == monster.monsterRaceID.text() && def.MinLevel <= monster.level &&
        (def.Price == 0 || monster.HasLearnedSkill(def.SkillId)))
      skills.push_back(def.SkillId);
  return skills;
}

/// Removes the first skill of this kind from the list, and gives it. -1 if there is none.
int TakeSkill(std::vector<int>& skills, bool turbo) {
  auto found = std::ranges::find_if(skills, [&](int id) { return id != -1 && IsOfKind(id, turbo); });
  if (found == skills.end()) return -1;
  int id = *found;
  skills.erase(found);
  return id;
}

bool HoldsSkillTwice(const MonsterData& monster) {
  for (int i = 0; i < 4; i++)
    for (int j = 0; j < i; j++)
      if (monster.GetSkill(i) != -1 && monster.GetSkill(i) == monster.GetSkill(j)) return true;
  return false;
}
}  // namespace

void AssignDefaultSkills(MonsterData& monster) {
  std::vector<int> skills = AvailableSkills(monster);
  for (int slot = 0; slot < 4; slot++) monster.SetSkill(slot, TakeSkill(skills, slot == 3));
}

bool ValidateSkills(MonsterData& monster, bool assignDefault) {
  std::vector<int> available = AvailableSkills(monster);
  bool wrongKind = false;
  int ordinary = 0;
  for (int slot = 0; slot < 4; slot++) {
    int id = monster.GetSkill(slot);
    if (std::ranges::count(available, id) == 0) {
      monster.SetSkill(slot, -1);
      continue;
    }
    wrongKind |= !IsOfKind(id, slot == 3);
    if (slot < 3 && Tables().SkillDefs[id]) ordinary++;
  }
  auto offers = [&](bool turbo) { return std::ranges::count_if(available, [&](int id) { return IsOfKind(id, turbo); }); };
  bool missingOrdinary = ordinary < 3 && offers(false) > ordinary;
  bool missingTurbo = monster.skillID4 == -1 && offers(true) > 0;
  bool valid = !wrongKind && !HoldsSkillTwice(monster) && !missingOrdinary && !missingTurbo;
  if (!valid && assignDefault) AssignDefaultSkills(monster);
  return valid;
}

bool ValidateStyle(MonsterData& monster) {
  const StyleLearningDef* first = nullptr;
  for (const StyleLearningDef& style : Tables().StyleLearningDefs) {
    if (style.MonsterRaceID != monster.monsterRaceID.text() || style.MinLevel > monster.level) continue;
    if (style.StyleId == monster.styleID) return true;
    if (!first) first = &style;
  }
  monster.styleID = first ? first->StyleId : -1;
  return false;
}

void AssignBaseSkin(MonsterData& monster) {
  Asset<FamilySkinDef> family = GetBaseSkinForMonster(monster.monsterRaceID);
  if (!family) return;
  monster.selectedSkin = family->Id;
  monster.SelectedSkinData = MonsterSkinData(monster.monsterRaceID, family->Id);
}

// --- Attributes ---

namespace {
int PointBudget(const MonsterData& monster, const MonsterDef& race) {
  return ToInt(CurveAt(Tables().TotalMonsterAttributePointsPerLevelCurves, race.attributePointsCurve)[monster.level]);
}

/// Tells how much the monster's skills need each attribute.
OrderedMap<Attribute, int> AttributePriorities(const MonsterData& monster) {
  OrderedMap<Attribute, int> priorities;
  for (int slot = 0; slot < 4; slot++) {
    const SkillDef* skill = Tables().SkillDefs[monster.GetSkill(slot)];
    auto def = std::ranges::find_if(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& candidate) {
      return candidate.SkillId == monster.GetSkill(slot) && candidate.MonsterRaceID == monster.monsterRaceID.text();
    });
    if (!skill || def == Tables().MonsterSkillDefs.end()) continue;
    int& priority = priorities.try_emplace(skill->attribute, def->AttributePriority).first->second;
    priority = std::max(priority, def->AttributePriority);
  }
  return priorities;
}
}  // namespace

int TryToLevelUpAttribute(int pointsToAssign, Attribute attribute, const MonsterDef& race, MonsterData& monster) {
  const CurveData& costs = AttributeCostCurve(race, attribute);
  auto known = monster.attributeLevels.find(attribute);
  int level = known == monster.attributeLevels.end() ? 0 : known->second.baseValue;
  int reached = level;
  while (reached + 1 < int(costs.values.size())) {
    int cost = ToInt(costs[reached + 1]) - (reached == 0 ? 0 : ToInt(costs[reached]));
    if (pointsToAssign < cost) break;
    pointsToAssign -= cost;
    reached++;
  }
  if (reached != level) monster.attributeLevels[attribute].SetBaseValue(reached);
  return pointsToAssign;
}

void AutoAssignAttributePoints(MonsterData& monster) {
  const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID];
  if (!race) return;
  OrderedMap<Attribute, int> priorities = AttributePriorities(monster);
  float sum = 0;
  for (auto& [attribute, priority] : priorities) sum += float(priority);
  if (sum == 0) return;
  int budget = PointBudget(monster, *race) - GetAssignedAttributePoints(monster);

  // First each attribute gets its share of the points, without fractions. Then the rest goes to the attributes with the highest
  // priority.
  float leftover = 0;
  std::vector<std::pair<Attribute, int>> allotments;
  for (auto& [attribute, priority] : priorities) {
    float part = float(priority) / sum;
    float share = part * float(budget);
    float whole = std::trunc(share);
    leftover += share - whole;
    allotments.emplace_back(attribute, ToInt(whole));
  }
  for (auto& [attribute, points] : allotments) leftover += float(TryToLevelUpAttribute(points, attribute, *race, monster));
  std::vector<std::pair<Attribute, int>> byPriority(priorities.begin(), priorities.end());
  std::ranges::stable_sort(byPriority, std::greater(), &std::pair<Attribute, int>::second);
  for (auto& [attribute, priority] : byPriority)
    leftover = float(TryToLevelUpAttribute(RoundToInt(leftover), attribute, *race, monster));
}

bool ValidateAttributeLevels(MonsterData& monster, bool assignDefault) {
  const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID];
  if (!race) return false;
  bool known = std::ranges::all_of(monster.attributeLevels, [&](auto& entry) {
    return entry.second.baseValue == 0 || AttributeCostCurve(*race, entry.first).values.contains(entry.second.baseValue);
  });
  bool affordable = known && GetAssignedAttributePoints(monster) <= PointBudget(monster, *race);
  if (affordable) return true;
  if (known) LogWarning("Monster {} has too many attribute points assigned", monster.nickName.text());
  if (assignDefault) {
    monster.attributeLevels.clear();
    AutoAssignAttributePoints(monster);
  }
  return false;
}
