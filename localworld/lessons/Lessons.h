#pragma once
#include "localworld/backend/LocalBackend.h"
#include "localworld/battles/Combatant.h"

/// What a new player can do for the tutorial.
enum class Deed { Battle, Chest, Egg, None };

/// The player has done it: if the present step asks for that, the next one begins, with what it takes. Gives the chest that
/// came with it, whose lock opens by itself. Whoever isn't in the middle of a call saves the player afterwards.
std::optional<ItemInstanceData> TakeDeed(LocalBackend& backend, LocalPlayer& player, Deed deed);
/// Whether the player's next battle is one with the guide.
bool HasLesson(const LocalPlayer& player);
/// The first lessons have one skill, then two: whoever presses what lights up can't go wrong, and the second one is really new.
void LeaveTaughtSkills(Combatant& beginner, const LocalPlayer& player);
/// The guide, with monsters that lose.
Combatant MakeGuide(const Combatant& player, Random& random);
