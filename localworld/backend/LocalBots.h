#pragma once
#include "engine/base/Random.h"
#include "localworld/backend/LocalPlayers.h"
#include "localworld/backend/LocalTitle.h"

/// The bots that players meet if nobody else searches for a battle. They are in the ranking and have profiles, like all players.
/// Each is made from its name. It is stored as soon as it has fought.
std::vector<LocalPlayer> MakeBots(const LocalTitle& title);
/// Adds the bots that aren't among the players yet.
void AddBots(LocalPlayers& players, const LocalTitle& title);

/// A bot with about that much fame.
const LocalPlayer& AnyBotNear(int fame, const LocalPlayers& players, Random& random);

/// The form that a monster of this race has at that level. It may be an earlier one.
const MonsterDef& FormAt(int level, const MonsterDef& race, const DefinitionTables& tables);
