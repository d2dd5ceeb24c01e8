#pragma once
#include "game/battle/styles/StyleController.h"
#include "game/records/tables/ControllerClasses.h"

struct DefinitionTables;

/// By the name of its class; no name stands for the plain kind. None, with an error in the log, for an unknown one.
Owned<StyleController> CreateStyle(std::string_view className);
std::vector<ControllerClass> StyleClasses();
/// By its definition's id; -1 stands for the plain kind.
Owned<StyleController> CreateStyle(int styleId, const DefinitionTables& tables);
