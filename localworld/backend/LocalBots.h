#pragma once
#include "engine/base/Random.h"
#include "localworld/backend/LocalPlayers.h"
#include "localworld/backend/LocalTitle.h"

/// The bots, whom people meet when nobody else looks for a battle. They stand in the ranking and have profiles like
/// everybody. Each is made from its name, and is stored like other players once it has fought.
std::vector<LocalPlayer> MakeBots(const LocalTitle& title);
/// Adds the bots that aren't among the players yet.
void AddBots(LocalPlayers& players, const LocalTitle& title);

/// Somebody who is about that famous.
const LocalPlayer& AnyBotNear(int fame, const LocalPlayers& players, Random& random);

/// The form that a monster has at that level, if it can evolve into that race.
const MonsterDef& FormAt(int level, const MonsterDef& race, const DefinitionTables& tables);
