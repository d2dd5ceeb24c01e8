#pragma once
#include <memory>

#include "game/battle/monster/MonsterState.h"

/// None for INIT, in which a monster is before its first state.
std::unique_ptr<MonsterState> MakeMonsterState(StateTags tag, MonsterController& monster);
