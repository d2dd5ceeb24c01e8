#pragma once
#include "game/data/BotVisualsGenerator.h"

class Player;

/// The guide teaches: nobody's fame counts.
bool IsLesson();
/// How a player of the battle looks, in the arena and in portraits. Bots have no look of their own: their names give one.
BotVisualsGenerator::Look LookOf(const Player& player);
