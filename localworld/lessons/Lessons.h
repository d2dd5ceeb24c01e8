#pragma once
#include "localworld/backend/LocalBackend.h"

/// What the tutorial can ask a new player to do.
enum class Deed { Starter, Trainer, Battle, Container, LevelUp, Recolor };

bool IsInTheTutorial(const LocalPlayer& player);
/// Whether the player's present step asks for this. For chests and eggs it must be this item.
bool AsksFor(const LocalPlayer& player, Deed deed, std::string_view itemId = {});
/// Called when the player has done something. If the present step asks for it, the next one begins, and the player gets what that
/// needs. Returns the chest that is part of this, which unlocks by itself. Outside a call, the caller must save the player.
std::optional<ItemInstanceData> ApplyDeed(LocalBackend& backend, LocalPlayer& player, Deed deed, std::string_view itemId = {});
/// Makes sure that the player has the chest or egg for which the present step waits, and that it comes before all others. Returns
/// the chest if it was missing.
std::optional<ItemInstanceData> ProvideForLesson(LocalBackend& backend, LocalPlayer& player);
