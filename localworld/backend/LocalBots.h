#pragma once
#include "engine/base/Random.h"
#include "localworld/backend/LocalPlayers.h"
#include "localworld/backend/LocalTitle.h"

/// The game's own players, whom people meet when nobody else looks for a battle. They stand in the ranking and have profiles as
/// everybody. Each is made of its name, and is stored like others once it has fought.
std::vector<LocalPlayer> MakeBots(const LocalTitle& title);
/// Those that aren't there yet.
void AddBots(LocalPlayers& players, const LocalTitle& title);

/// Somebody who is about that famous.
const LocalPlayer& AnyBotNear(int fame, const LocalPlayers& players, Random& random);

/// What a monster that may become that race is at that level.
const MonsterDef& FormAt(int level, const MonsterDef& race, const DefinitionTables& tables);
