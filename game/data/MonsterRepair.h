#pragma once
// Whatever an older client, a changed table or a half-finished write has left behind, monsters and teams are made usable again.
#include "game/records/monsters/MonsterData.h"
#include "game/records/tables/MonsterDef.h"

using MonsterList = std::vector<std::shared_ptr<MonsterData>>;

/// Drops what isn't owned or stands there twice, and fills up to five monsters from the pool, which get a default
/// configuration then. Teams that hold more keep them.
void CompleteTeamIfNeeded(const MonsterList& pool, MonsterTeamData& team);

/// Puts on the first skills that it can have: three ordinary ones and a turbo one.
void AssignDefaultSkills(MonsterData& monster);
/// Spends its free points on the attributes of its skills, by their priorities. Takes none back.
void AutoAssignAttributePoints(MonsterData& monster);
/// Raises the attribute as far as the points allow; gives what is left of them.
int TryToLevelUpAttribute(int pointsToAssign, Attribute attribute, const MonsterDef& race, MonsterData& monster);
/// Nothing changes for a race without one.
void AssignBaseSkin(MonsterData& monster);

// These say whether all was right. Skills that it can't have and a wrong style are always corrected, the rest when
// `assignDefault` is set.
bool ValidateSkills(MonsterData& monster, bool assignDefault);
bool ValidateStyle(MonsterData& monster);
bool ValidateAttributeLevels(MonsterData& monster, bool assignDefault);
