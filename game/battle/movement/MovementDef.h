#pragma once
#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"

/// How a step or jump looks. The curves go from 0 to 1 in time.
struct MovementDef {
  Curve curveZ;  // which share of the way has been covered
  Curve curveY;  // which share of the full height it has
};

/// Loads "EntityMovementDefs/" with this name, and keeps it. If it is unknown, this is logged, and the usual step is returned.
const MovementDef& GetMovementDef(const std::string& name);
void RegisterMovementDefs();
