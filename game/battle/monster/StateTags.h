#pragma once
#include "engine/base/Describe.h"

/// What a monster in battle does.
enum class StateTags { INIT, SPAWN, IDLE, CAST, MOVE, ATTACK, CHANGE, DEAD, RETREAT };
ENUM(StateTags, INIT, SPAWN, IDLE, CAST, MOVE, ATTACK, CHANGE, DEAD, RETREAT)
