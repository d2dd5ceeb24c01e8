#pragma once
#include "game/battle/styles/StyleController.h"

struct DefinitionTables;

/// By the name of its class; no name stands for the plain kind. None, with an error in the log, for an unknown one.
Owned<StyleController> CreateStyle(std::string_view className);
/// By its definition's id; -1 stands for the plain kind.
Owned<StyleController> CreateStyle(int styleId, const DefinitionTables& tables);
