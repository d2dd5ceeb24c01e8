#pragma once
// The player's teams. A team's entries say which monsters belong to it, and which skills, style, attributes and look each of them
// has there. The first five entries are the team's members, and the others keep their settings for later. The monsters in
// UserData always have the settings of the selected team. These functions also save what they change.
#include <array>

#include "game/data/UserData.h"

/// Gives the members of the selected team. An empty place is null.
std::array<std::shared_ptr<MonsterData>, MonsterTeamData::MAX_MONSTERS_PER_TEAM> TeamMembers(const UserData& player);
void SelectTeam(UserData& player, int team);
/// Puts a monster into the selected team. The one that was there takes the other's place, or waits outside and keeps its
/// settings.
void PutIntoTeam(UserData& player, int place, MonsterData& monster);
/// Saves a monster's skills, style, attributes, name and look in the selected team. Call this after each change, before anybody
/// else is told.
void KeepEquipment(UserData& player, const MonsterData& monster);
/// Gives the monster new skills, style and attributes if something is missing or not allowed.
void EquipAnew(UserData& player, MonsterData& monster);
/// Gives a monster its new race after an evolution. In all teams its settings are corrected if the new race can't have them.
void BecomeRace(UserData& player, MonsterData& monster, const std::string& race);
/// Gives all monsters the settings of the selected team. Call this after monsters or teams have been loaded.
void DressPool(UserData& player);
