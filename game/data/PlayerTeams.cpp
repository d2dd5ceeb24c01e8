#include "game/data/PlayerTeams.h"

#include <unordered_map>

#include "game/data/GameDataLookups.h"
#include "game/data/MonsterRepair.h"

namespace {
constexpr size_t places = MonsterTeamData::MAX_MONSTERS_PER_TEAM;
using Entries = std::vector<MonsterTeamEntry>;

/// Null until the teams have been loaded.
Entries* SelectedEntries(const UserData& player) {
  size_t team = size_t(player.SelectedTeamIndex);
  return team < player.Teams.size() ? &player.Teams[team]->monsterEntries : nullptr;
}

/// Adds an entry if the monster has none.
MonsterTeamEntry& EntryOf(Entries& entries, const MonsterData& monster) {
  auto known = std::ranges::find(entries, monster.monsterUID, &MonsterTeamEntry::MonsterUID);
  return known == entries.end() ? entries.emplace_back() : *known;
}

/// Whenever a team changes, it gets a name made from its index.
void SaveSelectedTeam(UserData& player) {
  player.Teams[size_t(player.SelectedTeamIndex)]->name = "Team_" + std::to_string(player.SelectedTeamIndex);
  player.SaveTeams();
}

bool CanWear(const UserData& player, const MonsterData& monster) {
  Asset<FamilySkinDef> skin = FindSkin(monster.selectedSkin);
  return skin && skin->SkinDefs.contains(monster.monsterRaceID.text()) && player.OwnsSkin(*skin);
}

/// Corrects the monster's skills, style and attributes. True if there was nothing to correct.
bool Equip(MonsterData& monster) {
  if (monster.skillID1 == -1 && monster.attributeLevels.empty()) {
    AssignDefaultSkills(monster);
    AutoAssignAttributePoints(monster);
  }
  bool style = ValidateStyle(monster), skills = ValidateSkills(monster, true), levels = ValidateAttributeLevels(monster, true);
  return style && skills && levels;
}
}  // namespace

std::array<std::shared_ptr<MonsterData>, places> TeamMembers(const UserData& player) {
  std::array<std::shared_ptr<MonsterData>, places> members;
  const Entries* entries = SelectedEntries(player);
  for (size_t i = 0; entries && i < std::min(places, entries->size()); i++)
    members[i] = player.FindMonster((*entries)[i].MonsterUID);
  return members;
}

void SelectTeam(UserData& player, int team) {
  if (team < 0 || size_t(team) >= player.Teams.size()) return;
  player.SelectedTeamIndex = team;
  SaveSelectedTeam(player);
  DressPool(player);
}

void PutIntoTeam(UserData& player, int place, MonsterData& monster) {
  Entries* entries = SelectedEntries(player);
  if (!entries || place < 0 || size_t(place) >= std::min(places, entries->size())) return;
  Equip(monster);
  MonsterTeamEntry& own = EntryOf(*entries, monster);
  own = MonsterTeamEntry(monster);
  std::swap((*entries)[size_t(place)], own);
  SaveSelectedTeam(player);
}

void KeepEquipment(UserData& player, const MonsterData& monster) {
  Entries* entries = SelectedEntries(player);
  if (!entries) return;
  EntryOf(*entries, monster) = MonsterTeamEntry(monster);
  SaveSelectedTeam(player);
}

void EquipAnew(UserData& player, MonsterData& monster) {
  bool wasNew = monster.skillID1 == -1;
  if (!Equip(monster) || wasNew) KeepEquipment(player, monster);
}

void BecomeRace(UserData& player, MonsterData& monster, const std::string& race) {
  monster.monsterRaceID = race;
  if (const MonsterDef* def = Tables().MonsterDefs[race]) monster.raceOrder = def->raceOrder;
  for (const std::shared_ptr<MonsterTeamData>& team : player.Teams) {
    auto entry = std::ranges::find(team->monsterEntries, monster.monsterUID, &MonsterTeamEntry::MonsterUID);
    if (entry == team->monsterEntries.end()) continue;
    monster.LoadTeamConfig(*entry);
    Equip(monster);
    *entry = MonsterTeamEntry(monster);
  }
  DressPool(player);
  player.SaveTeams();
}

void DressPool(UserData& player) {
  std::unordered_map<std::string_view, const MonsterTeamEntry*> worn, named;
  if (const Entries* entries = SelectedEntries(player))
    for (const MonsterTeamEntry& entry : *entries) worn.emplace(std::string_view(entry.MonsterUID), &entry);
  for (const std::shared_ptr<MonsterTeamData>& team : player.Teams)
    for (const MonsterTeamEntry& entry : team->monsterEntries)
      if (!entry.nickName.empty()) named.emplace(std::string_view(entry.MonsterUID), &entry);
  for (const std::shared_ptr<MonsterData>& monster : player.MonsterPool) {
    auto entry = worn.find(std::string_view(monster->monsterUID));
    if (entry != worn.end()) {
      monster->LoadTeamConfig(*entry->second);
    } else {
      monster->Reset();
      if (auto name = named.find(std::string_view(monster->monsterUID)); name != named.end())
        monster->nickName = name->second->nickName;  // the name that the first team has stored
    }
    if (!CanWear(player, *monster)) AssignBaseSkin(*monster);
  }
  for (const std::shared_ptr<MonsterData>& member : TeamMembers(player))
    if (member && member->skillID1 != -1)
      Equip(*member);  // after an evolution whose answer was lost, the settings may still be those of the old race
}
