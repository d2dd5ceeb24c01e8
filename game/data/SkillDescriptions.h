#pragma once
#include <string>

#include "game/records/tables/SkillDef.h"

/// What a skill does, in the player's language, where its class tells that in its own way. Empty for all others, whose texts have
/// the same holes.
std::string GetOwnSkillDescription(const SkillDef& skill, const AttributeLevels& levels);
/// The same for every skill.
std::string GetSkillDescription(const SkillDef& skill, const AttributeLevels& levels);
/// By how much its main value, or that of the buff that it brings, grows with each level: "+2 damage". Empty for none.
std::string GetSkillGrowth(const SkillDef& skill);
