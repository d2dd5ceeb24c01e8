#pragma once
#include <string>

#include "game/records/tables/SkillDef.h"

/// Describes skills whose class needs a description of its own. For all other skills the result is empty.
std::string GetOwnSkillDescription(const SkillDef& skill, const AttributeLevels& levels);
/// Describes any skill in the player's language.
std::string GetSkillDescription(const SkillDef& skill, const AttributeLevels& levels);
/// Tells how much the main value of a skill or its buff grows with each level, as in "+2 damage". Empty if it doesn't grow.
std::string GetSkillGrowth(const SkillDef& skill);
