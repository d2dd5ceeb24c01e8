#pragma once
#include "engine/base/Describe.h"

/// The states of a monster in battle.
enum class StateTags { INIT, SPAWN, IDLE, CAST, MOVE, ATTACK, CHANGE, DEAD, RETREAT };
ENUM(StateTags, INIT, SPAWN, IDLE, CAST, MOVE, ATTACK, CHANGE, DEAD, RETREAT)
