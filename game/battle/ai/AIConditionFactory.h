#pragma once
#include "game/battle/ai/AIConditionBase.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes a condition by the name of its class, which a skill's "ai" data give. No name stands for the one that is never true.
/// None, with an error in the log, for an unknown one. It must be initialized before use.
Owned<AIConditionBase> CreateAICondition(std::string_view className);
std::vector<ControllerClass> AIConditionClasses();
