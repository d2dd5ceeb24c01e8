#pragma once
#include "game/battle/buffs/BuffControllerBase.h"
#include "game/records/tables/ControllerClasses.h"

/// Makes a buff by the name of its class, which a definition gives. No name stands for the plain kind. None, with an error in the
/// log, for an unknown one. It must be initialized before use.
Owned<BuffControllerBase> CreateBuffController(std::string_view className);
std::vector<ControllerClass> BuffClasses();
