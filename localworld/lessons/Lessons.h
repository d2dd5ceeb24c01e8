#pragma once
#include "localworld/backend/LocalBackend.h"

/// What a new player can do for the tutorial.
enum class Deed { Starter, Trainer, Battle, Container, LevelUp, Recolor };

bool IsInTheTutorial(const LocalPlayer& player);
/// Whether the player's present step asks for that; of chests and eggs, for that item.
bool AsksFor(const LocalPlayer& player, Deed deed, std::string_view itemId = {});
/// The player has done it: if the present step asks for that, the next one begins, with what it takes. Gives the chest that
/// came with it, whose lock opens by itself. Whoever isn't in the middle of a call saves the player afterwards.
std::optional<ItemInstanceData> ApplyDeed(LocalBackend& backend, LocalPlayer& player, Deed deed, std::string_view itemId = {});
/// Whatever the present step waits for is there, and comes before all others of its kind. Gives it if it was missing.
std::optional<ItemInstanceData> ProvideForLesson(LocalBackend& backend, LocalPlayer& player);
