#pragma once
#include "localworld/battles/Combatant.h"

/// Whether the player's next battle is against the guide.
bool HasLesson(const LocalPlayer& player);
/// Whether it is the last one, in which the guide fights like anybody else.
bool HasTest(const LocalPlayer& player);
/// Each lesson allows one more skill, so that the new one is really new. On the bench, a monster that can do what is taught comes
/// first.
void PrepareForLesson(Combatant& beginner, const LocalPlayer& player);
/// The guide. In each lesson she has other monsters. They attack, and lose.
Combatant MakeGuide(const Combatant& beginner, const LocalPlayer& player, Random& random);
