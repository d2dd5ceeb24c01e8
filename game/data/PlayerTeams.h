#pragma once
// The player's teams. Their entries alone say who stands where and how each team has equipped its monsters: the first five are
// the members, by place, the others wait. UserData's monsters are equipped as the selected team says, and are never saved as a
// whole. What changes them saves them, too.
#include <array>

#include "game/data/UserData.h"

/// By place; none where nobody stands.
std::array<std::shared_ptr<MonsterData>, MonsterTeamData::MAX_MONSTERS_PER_TEAM> TeamMembers(const UserData& player);
void SelectTeam(UserData& player, int team);
/// Whoever stood there takes the other one's place, or waits with all its equipment.
void PutIntoTeam(UserData& player, int place, MonsterData& monster);
/// After a change of a monster's skills, style, attributes, name or look, before anything else is told.
void KeepEquipment(UserData& player, const MonsterData& monster);
/// Gives the monster new equipment where some is missing or not allowed.
void EquipAnew(UserData& player, MonsterData& monster);
/// After an evolution. Every team has it equipped with what its new race can have.
void BecomeRace(UserData& player, MonsterData& monster, const std::string& race);
/// Equips all monsters as the selected team says. Call it after monsters or teams have been loaded.
void DressPool(UserData& player);
