#pragma once
#include "engine/assets/Asset.h"
#include "engine/base/Curve.h"

/// How a step or jump runs, over its time from 0 to 1.
struct MovementDef {
  Curve curveZ;  // the share of the way
  Curve curveY;  // the share of the height
};

/// "EntityMovementDefs/" with that name; for an unknown one the usual step, with a warning. Kept once loaded.
const MovementDef& GetMovementDef(const std::string& name);
void RegisterMovementDefs();
