#pragma once
#include "localworld/battles/Combatant.h"

/// Whether the player's next battle is one with the guide.
bool HasLesson(const LocalPlayer& player);
/// The last one, in which the guide fights as anybody would.
bool HasTest(const LocalPlayer& player);
/// Skills come one by one, so that the new one is really new. On the bench, whoever can do what is taught comes first.
void PrepareForLesson(Combatant& beginner, const LocalPlayer& player);
/// The guide, each time with other monsters. They run and strike, and lose.
Combatant MakeGuide(const Combatant& beginner, const LocalPlayer& player, Random& random);
