#pragma once
#include "game/battle/skills/SkillControllerBase.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes a skill by the name of its class, which comes from its definition. An empty name stands for SkillControllerBase. For an
/// unknown one the result is null, and an error is logged. Call Initialize() before using it.
Owned<SkillControllerBase> CreateSkillController(std::string_view className);
std::vector<ControllerClass> SkillClasses();
