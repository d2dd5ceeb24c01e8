#pragma once
#include <memory>

#include "game/battle/monster/MonsterState.h"

/// Null for INIT, which is the tag of a monster that has no state yet.
std::unique_ptr<MonsterState> MakeMonsterState(StateTags tag, MonsterController& monster);
