#pragma once
#include <string_view>

#include "engine/audio/Source.h"

/// A sound of the fight. Repeated ones differ a little, the opponent's are quieter, and of equal ones no more than two are heard.
/// Without a name there is none.
Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents = false);
