#include "localworld/battles/Combatant.h"

#include <numeric>

#include "game/base/DataKeys.h"
#include "game/battle/KnownSkills.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerRecords.h"
#include "localworld/backend/LocalBots.h"
#include "localworld/monsters/LocalMonsters.h"
#include "localworld/trainers/LocalTrainers.h"

namespace {
/// Has the skills, style and attributes that its owner has chosen, if they are allowed.
std::shared_ptr<MonsterDataInBattle> Configured(MonsterData monster) {
  ValidateSkills(monster, true);
  ValidateStyle(monster);
  ValidateAttributeLevels(monster, true);
  std::optional<MonsterDataInBattle> made = CreateMonster(monster.monsterRaceID, monster.level);
  if (!made) return nullptr;
  static_cast<MonsterData&>(*made) = monster;
  made->MonsterSkinDataActive = monster.SelectedSkinData;
  UpdateMonsterStats(*made);
  return std::make_shared<MonsterDataInBattle>(*made);
}

MonsterList MonstersOf(const LocalPlayer& player) {
  MonsterList monsters;
  for (const ItemInstanceData& item : player.inventory)
    if (auto monster = item.ItemClass == "Monster" ? ParseMonster(item, {}) : nullptr) monsters.push_back(std::move(monster));
  return monsters;
}

template <class T> T TakeAny(std::vector<T>& from, Random& random) {
  auto taken = from.begin() + random.Whole(0, int(from.size()) - 1);
  T value = *taken;
  from.erase(taken);
  return value;
}

/// A random race that a player's monster can have at this level.
const MonsterDef& AnyRace(int level, Random& random) {
  const std::vector<MonsterDef>& races = Tables().MonsterDefs.AsList();
  return FormAt(level, races[size_t(random.Whole(0, int(races.size()) - 1))], Tables());
}

/// Whether it is a cheap attack that always makes sense. A monster with such a skill is never helpless.
bool IsPlainAttack(int id) {
  const SkillDef& skill = *Tables().SkillDefs[id];
  return skill.mpCost <= 3 && skill.HasAITag("attack") && skill.castType == CastType::Default && skill.ai["when"].IsNull();
}

/// Chooses from what the race can learn: a cheap attack, another skill, usually one that dodges, and a turbo.
void ChooseSkills(MonsterData& monster, Random& random) {
  std::vector<int> plain, others, turbos;
  for (const MonsterSkillDef& learned : Tables().MonsterSkillDefs) {
    const SkillDef* skill = Tables().SkillDefs[learned.SkillId];
    if (learned.MonsterRaceID != monster.monsterRaceID.text() || learned.MinLevel > monster.level || !skill) continue;
    monster.learnedSkills.push_back(skill->id);
    (skill->isTurbo ? turbos : IsPlainAttack(skill->id) ? plain : others).push_back(skill->id);
  }
  if (!plain.empty()) monster.SetSkill(0, TakeAny(plain, random));
  auto dodge = std::ranges::find(others, KnownSkills::Dodge);
  if (dodge != others.end() && random.Float() < 0.75f) {
    monster.SetSkill(2, *dodge);
    others.erase(dodge);
  }
  others.insert(others.end(), plain.begin(), plain.end());
  for (int slot : {1, 2})
    if (monster.GetSkill(slot) <= 0 && !others.empty()) monster.SetSkill(slot, TakeAny(others, random));
  if (!turbos.empty()) monster.SetSkill(3, TakeAny(turbos, random));
}

/// A team could name any skin, so the player's inventory decides.
bool OwnsSkinOf(const LocalPlayer& player, const MonsterData& monster) {
  Asset<FamilySkinDef> skin = GetSkinDef(monster.SelectedSkinData);
  return skin && OwnsSkin(player, *skin);
}
}  // namespace

Outfit OutfitOf(const LocalPlayer& player, Gender gender) {
  std::optional<UserDataRecords> stored = player.data;
  PlayerRecords records(stored);
  std::vector<Outfit> outfits;
  int selected = 0;
  bool isFemale = gender == Gender::FEMALE;
  records.ReadList(isFemale ? FEMALE_TRAINER_OUTFITS_DATA_KEY : MALE_TRAINER_OUTFITS_DATA_KEY, outfits);
  records.ReadNumber(isFemale ? FEMALE_SELECTED_OUTFIT_KEY : MALE_SELECTED_OUTFIT_KEY, selected);
  return selected >= 0 && selected < int(outfits.size()) ? OwnedPartOf(outfits[size_t(selected)], player) : Outfit();
}

std::shared_ptr<MonsterDataInBattle> BotsMonster(const MonsterDef& race, int level, Random& random) {
  MonsterData monster;
  monster.monsterRaceID = race.monsterRaceID;
  monster.monsterUID = "bot" + std::to_string(random.Whole(0, 999'999'999));
  monster.nickName = race.name;
  monster.level = level;
  monster.SelectedSkinData = MonsterSkinData(monster.monsterRaceID);
  AssignBaseSkin(monster);
  ChooseSkills(monster, random);
  AutoAssignAttributePoints(monster);
  monster.styleID = random.Whole(0, int(Tables().BattleStyleDefs.Count()) - 1);
  return Configured(std::move(monster));
}

Combatant CombatantFor(const LocalPlayer& player) {
  Combatant combatant;
  combatant.info.playerId = player.id;
  combatant.info.playerName = player.displayName;
  auto fame = player.statistics.find(FAME_KEY);
  if (fame != player.statistics.end()) combatant.info.playerFame = uint32_t(std::max(0, fame->second));
  Skin skin;
  if (ReadJson(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY), skin).Empty()) combatant.info.skin = skin;
  combatant.info.outfit = OutfitOf(player, combatant.info.skin.gender);

  MonsterList monsters = MonstersOf(player);
  int slot = 0;
  MonsterTeamData team = player.SelectedTeam();
  CompleteTeamIfNeeded(monsters, team);
  for (const MonsterTeamEntry& entry : team.monsterEntries) {
    auto owned = std::ranges::find(monsters, entry.MonsterUID, &MonsterData::monsterUID);
    if (owned == monsters.end() || slot == MonsterTeamInBattle::NumOfMonsterSlots) continue;
    MonsterData monster = **owned;
    monster.LoadTeamConfig(entry);
    if (!OwnsSkinOf(player, monster)) AssignBaseSkin(monster);
    combatant.team.SetMonster(slot++, Configured(std::move(monster)));
  }
  return combatant;
}

std::vector<int> LevelsOf(const MonsterTeamInBattle& team) {
  int sum = 0, count = team.GetNumMonsters();
  for (auto& monster : team.monsters)
    if (monster) sum += monster->level;
  std::vector<int> levels;
  for (int i = 0; i < count; i++) levels.push_back((sum + i) / count);
  return levels;
}

int MonstersAgainst(int ownMonsters, int fame) {
  constexpr int famePerMonster = 30;  // as much as two victories bring
  return std::min(ownMonsters, 2 + std::max(fame, 0) / famePerMonster);
}

std::vector<int> LevelsAgainst(const MonsterTeamInBattle& team, int fame) {
  std::vector<int> levels = LevelsOf(team);
  levels.resize(size_t(MonstersAgainst(int(levels.size()), fame)));
  return levels;
}

bool AreAlike(const MonsterTeamInBattle& first, const MonsterTeamInBattle& second) {
  std::vector<int> one = LevelsOf(first), other = LevelsOf(second);
  int difference = std::accumulate(one.begin(), one.end(), 0) - std::accumulate(other.begin(), other.end(), 0);
  return one.size() == other.size() && 2 * std::abs(difference) <= int(one.size());
}

Combatant MakeBot(const std::vector<int>& levels, Random& random) {
  static constexpr std::array names = {"Robin", "Mika", "Juno", "Ash", "Lior", "Nova", "Pax", "Wren", "Sol", "Ivy"};
  Combatant bot;
  bot.info.isBot = true;
  bot.info.playerName = names[size_t(random.Whole(0, int(names.size()) - 1))];
  bot.info.playerId = "bot";
  for (size_t i = 0; i < levels.size(); i++)
    bot.team.SetMonster(int(i), BotsMonster(AnyRace(levels[i], random), levels[i], random));
  return bot;
}

Combatant CombatantFor(const LocalPlayer& bot, const std::vector<int>& levels, Random& random) {
  Combatant combatant = MakeBot({}, random);
  combatant.info.playerId = bot.id;
  combatant.info.playerName = bot.displayName;
  MonsterList monsters = MonstersOf(bot);
  for (size_t i = 0; i < levels.size(); i++) {
    const MonsterDef& race = i < monsters.size() ? FormAt(levels[i], *Tables().MonsterDefs[monsters[i]->monsterRaceID], Tables())
                                                 : AnyRace(levels[i], random);
    combatant.team.SetMonster(int(i), BotsMonster(race, levels[i], random));
  }
  return combatant;
}
