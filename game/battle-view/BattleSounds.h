#pragma once
#include <string_view>

#include "engine/audio/Source.h"

/// A sound of the fight, at about that pitch. Repeated ones differ a little, the opponent's are quieter, and of equal ones no
/// more than two are heard, one after the other. The music steps back. Without a name there is none.
Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents = false, float pitch = 1);
