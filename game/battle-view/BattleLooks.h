#pragma once
#include "game/data/BotVisualsGenerator.h"

class Player;

/// Whether this is a lesson against the guide. In lessons nobody's fame is shown.
bool IsLesson();
/// How a player looks in the arena and in portraits. A bot's look is made from its name.
BotVisualsGenerator::Look LookOf(const Player& player);
