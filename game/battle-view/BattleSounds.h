#pragma once
#include <string_view>

#include "engine/audio/Source.h"

/// Plays a sound of the battle, with a slightly different pitch each time. The opponent's sounds are quieter. The same sound is
/// heard at most twice at a time. Meanwhile the music is quieter. Does nothing if the name is empty.
Ref<Source> PlayBattleSound(std::string_view name, bool isOpponents = false, float pitch = 1);
