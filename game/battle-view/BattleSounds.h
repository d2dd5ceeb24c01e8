#pragma once
#include <string_view>

/// A sound of the fight. Repeated ones differ a little, the opponent's are quieter, and of equal ones no more than two are heard.
void PlayBattleSound(std::string_view name, bool isOpponents = false);
