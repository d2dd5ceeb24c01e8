#pragma once
#include <string_view>

#include "engine/audio/Source.h"

/// Plays a sound of the battle. Its pitch varies a little each time, the opponent's sounds are quieter, and of equal ones no
/// more than two are heard, one after the other. The music gets quieter meanwhile. No name, no sound.
Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents = false, float pitch = 1);
