#pragma once
#include "game/battle/ai/AIConditionBase.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes a condition by the name of its class, which comes from the "ai" data of a skill. An empty name stands for
/// AIConditionBase. For an unknown one the result is null, and an error is logged. Call Initialize() before using it.
Owned<AIConditionBase> CreateAICondition(std::string_view className);
std::vector<ControllerClass> AIConditionClasses();
