#pragma once
#include <string>

#include "game/records/tables/SkillDef.h"

/// What a skill does, in the player's language, where its class tells that in its own way. Empty for all others, whose texts have
/// the same holes.
std::string GetOwnSkillDescription(const SkillDef& skill, const AttributeLevels& levels);
