#pragma once
#include "game/battle/buffs/BuffControllerBase.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes a buff by the name of its class, which comes from its definition. An empty name stands for BuffControllerBase. For an
/// unknown one the result is null, and an error is logged. Call Initialize() before using it.
Owned<BuffControllerBase> CreateBuffController(std::string_view className);
std::vector<ControllerClass> BuffClasses();
