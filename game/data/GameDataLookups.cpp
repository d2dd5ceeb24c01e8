#include "game/data/GameDataLookups.h"

#include "engine/base/Find.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/base/GameConfig.h"

VisualRank GetVisualRankFromFame(int fame) {
  VisualRank rank = VisualRank::BRONZE_1;
  for (auto& [from, candidate] : VisualRankDefs)
    if (fame >= from) rank = candidate;
  return rank;
}

int GetArenaForFame(int fame) {
  const RankDef* best = nullptr;
  for (const RankDef& rank : Tables().RankDefs)
    if (rank.minRankPoints <= fame && (!best || rank.minRankPoints >= best->minRankPoints)) best = &rank;
  return best ? best->arena : 0;
}

// --- The catalog ---

const ItemDefinition* InCatalog(std::string_view itemId) {
  const std::vector<ItemDefinition>& catalog = GameDataManager::Instance().LegacyCatalog;
  auto item = std::ranges::find_if(catalog, [&](const ItemDefinition& each) { return Iequals(each.ItemId, itemId); });
  return item == catalog.end() ? nullptr : &*item;
}

const ItemDefinition* TicketFor(int price) {
  for (const ItemDefinition& item : GameDataManager::Instance().LegacyCatalog)
    if (item.ItemClass == "Ticket" && int64_t(item.PriceIn(PlayfabKeys::CURRENCY_NAME_REAL_MONEY)) == price) return &item;
  return nullptr;
}

// --- Evolutions ---

namespace {
/// Finds the evolution that leads to a race. Null if there is none.
const MonsterEvolutionDef* EvolutionTo(std::string_view raceId) {
  auto& evolutions = Tables().MonsterEvolutionDefs;
  return FindIn(evolutions, raceId, &MonsterEvolutionDef::evoMonsterRaceID);
}

/// Gives the races from which this one has evolved, the nearest first. If the table has a circle, the list ends there.
std::vector<std::string_view> Preevolutions(std::string_view raceId) {
  std::vector<std::string_view> line;
  const MonsterEvolutionDef* evolution = EvolutionTo(raceId);
  while (evolution && evolution->monsterRaceID != raceId && std::ranges::count(line, evolution->monsterRaceID) == 0) {
    line.push_back(evolution->monsterRaceID);
    evolution = EvolutionTo(evolution->monsterRaceID);
  }
  return line;
}
}  // namespace

std::vector<const MonsterDef*> GetAllNonEvolvedMonsters() {
  std::vector<const MonsterDef*> races;
  for (const MonsterDef& race : Tables().MonsterDefs)
    if (!EvolutionTo(race.monsterRaceID)) races.push_back(&race);
  return races;
}

std::string GetFirstPreevoRaceIdFromMonster(std::string_view evolvedMonsterRaceId) {
  std::vector<std::string_view> line = Preevolutions(evolvedMonsterRaceId);
  return std::string(line.empty() ? evolvedMonsterRaceId : line.back());
}

int GetAmountOfPreevosFromMonster(std::string_view monsterRaceId) { return int(Preevolutions(monsterRaceId).size()); }

// --- What monsters have and learn ---

const CurveData& AttributeCostCurve(const MonsterDef& race, Attribute attribute) {
  static const CurveData none;
  const std::vector<CurveData>& curves = Tables().AttributeLevelUpCostCurves;
  bool isMain = int(attribute) == race.mainAttribute1 || int(attribute) == race.mainAttribute2;
  return curves.size() > size_t(isMain) ? curves[size_t(isMain)] : none;
}

int GetAssignedAttributePoints(MonsterData& monster) {
  monster.assignedAttributePoints = 0;
  if (const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID])
    for (auto& [attribute, stat] : monster.attributeLevels)
      if (stat.baseValue != 0) monster.assignedAttributePoints += ToInt(AttributeCostCurve(*race, attribute)[stat.baseValue]);
  return monster.assignedAttributePoints;
}

namespace {
/// Finds what the monster's race learns next.
template <class Def> const Def* NextToLearn(const std::vector<Def>& defs, const MonsterData& monster) {
  const Def* next = nullptr;
  for (const Def& def : defs)
    if (def.MonsterRaceID == monster.monsterRaceID.text() && def.MinLevel > monster.level &&
        (!next || def.MinLevel < next->MinLevel))
      next = &def;
  return next;
}
}  // namespace

int GetNextSkillToLearn(const MonsterData& monster) {
  const MonsterSkillDef* next = NextToLearn(Tables().MonsterSkillDefs, monster);
  return next ? next->SkillId : -1;
}
int GetNextStyleToLearn(const MonsterData& monster) {
  const StyleLearningDef* next = NextToLearn(Tables().StyleLearningDefs, monster);
  return next ? next->StyleId : -1;
}

bool MonsterHasExperienceToMaxLevel(const MonsterData& monster) {
  if (monster.level >= GameConfig::MONSTER_MAXLEVEL) return true;
  const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID];
  if (!race) return false;
  float needed = 0;
  for (auto& [level, amount] : CurveAt(Tables().MonsterLevelUpCurves, race->levelUpCurve).values) needed += amount;
  return needed <= float(monster.totalCandy);
}

// --- Skins and arenas ---

Asset<FamilySkinDef> GetBaseSkinForMonster(std::string_view monsterRaceId) {
  for (auto& family : GameDataManager::Instance().MonsterSkinDefs)
    if (family->IsBaseSkin && family->SkinDefs.contains(monsterRaceId)) return family;
  return {};
}

Asset<FamilySkinDef> FindSkin(std::string_view id) {
  auto& all = GameDataManager::Instance().MonsterSkinDefs;
  auto found = std::ranges::find_if(all, [id](auto& family) { return family->Id == id; });
  return found == all.end() ? Asset<FamilySkinDef>() : *found;
}

Asset<FamilySkinDef> GetSkinDef(const MonsterSkinData& skin) {
  Asset<FamilySkinDef> chosen = FindSkin(skin.skinId.text());
  return chosen ? chosen : GetBaseSkinForMonster(skin.monsterRaceId);
}

const std::string& NameOfSkin(const FamilySkinDef& family, const std::string& race) {
  auto skin = family.SkinDefs.find(race);
  return skin == family.SkinDefs.end() || skin->second.LocalizedName.empty() ? family.LocalizedName : skin->second.LocalizedName;
}

const MonsterSkinDef* GetSkinDefForSkin(const MonsterSkinData& skin) {
  std::string_view race = skin.monsterRaceId;
  Asset<FamilySkinDef> family = GetSkinDef(skin);
  if (family && !family->SkinDefs.contains(race)) family = GetBaseSkinForMonster(race);
  if (family) return &family->SkinDefs.find(race)->second;
  LogError("[LoadSkinPrefab] - no base skin found for monsterRaceId:({}).", race);
  return nullptr;
}

const BattleStageDefs::BattleStageDef& GetStageDefByArenaId(std::string_view arenaId) {
  const BattleStageDefs& arenas = *GameDataManager::Instance().StageDefs;
  auto found = std::ranges::find(arenas.defs, arenaId, &BattleStageDefs::BattleStageDef::arenaId);
  return arenaId.empty() || found == arenas.defs.end() ? arenas.defaultStage : *found;
}

// --- Battle monsters ---

namespace {
void SetStats(MonsterDataInBattle& monster, const MonsterDef& race) {
  const std::vector<CurveData>& curves = Tables().mGrowthCurves;
  monster.curHP = monster.maxHP = ToInt(CurveAt(curves, race.hpGrowthCurve)[monster.level]);
  monster.maxMP = ToInt(CurveAt(curves, race.mpGrowthCurve)[monster.level]);
  monster.energyRecover = CurveAt(curves, race.energyRecoverGrowthCurve)[monster.level];
  monster.curMP = 2;
}
}  // namespace

std::optional<MonsterDataInBattle> CreateMonster(std::string_view monsterRaceId, int level) {
  const MonsterDef* race = Tables().MonsterDefs[std::string(monsterRaceId)];
  if (!race) return {};
  MonsterDataInBattle monster(*race);
  int slot = 0;
  for (const MonsterSkillDef& skill : Tables().MonsterSkillDefs)
    if (skill.MonsterRaceID == monsterRaceId && skill.MinLevel <= level) monster.SetSkill(slot++, skill.SkillId);
  int highest = int(CurveAt(Tables().MonsterLevelUpCurves, race->levelUpCurve).values.size());
  monster.level = std::clamp(level, 1, std::max(1, highest));
  SetStats(monster, *race);
  return monster;
}

std::optional<MonsterDataInBattle> CreateMonster(const MonsterData& monster) {
  std::optional<MonsterDataInBattle> made = CreateMonster(monster.monsterRaceID, monster.level);
  if (made) made->nickName = monster.nickName;
  return made;
}

void UpdateMonsterStats(MonsterDataInBattle& monster) {
  if (const MonsterDef* race = Tables().MonsterDefs[monster.monsterRaceID]) SetStats(monster, *race);
}
