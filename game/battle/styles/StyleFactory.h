#pragma once
#include "game/battle/styles/StyleController.h"
#include "game/records/tables/ControllerClasses.h"

struct DefinitionTables;

/// Makes a style by the name of its class. An empty name stands for StyleController. For an unknown one the result is null, and
/// an error is logged.
Owned<StyleController> CreateStyle(std::string_view className);
std::vector<ControllerClass> StyleClasses();
/// Makes the style with this id. −1 stands for StyleController.
Owned<StyleController> CreateStyle(int styleId, const DefinitionTables& tables);
