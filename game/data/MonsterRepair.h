#pragma once
// Repairs monsters and teams. An older client, a changed table or an interrupted request may have left them in a state that can't
// be used.
#include "game/records/monsters/MonsterData.h"
#include "game/records/tables/MonsterDef.h"

using MonsterList = std::vector<std::shared_ptr<MonsterData>>;

/// Removes monsters that the player doesn't own, or that are there twice. If fewer than five are left, others from the pool are
/// added, with default skills. Teams may have more than five.
void CompleteTeamIfNeeded(const MonsterList& pool, MonsterTeamData& team);

/// Chooses the first skills that the monster can use: three ordinary ones and a turbo skill.
void AssignDefaultSkills(MonsterData& monster);
/// Spends the monster's free points on the attributes that its skills need most. Points already spent stay where they are.
void AutoAssignAttributePoints(MonsterData& monster);
/// Raises an attribute as far as the points allow, and gives the points that are left.
int TryToLevelUpAttribute(int pointsToAssign, Attribute attribute, const MonsterDef& race, MonsterData& monster);
/// If the race has no base skin, nothing changes.
void AssignBaseSkin(MonsterData& monster);

// These are true if everything was right. They always remove skills and styles that the monster can't use. With `assignDefault`
// they also correct the rest.
bool ValidateSkills(MonsterData& monster, bool assignDefault);
bool ValidateStyle(MonsterData& monster);
bool ValidateAttributeLevels(MonsterData& monster, bool assignDefault);
