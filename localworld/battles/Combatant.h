#pragma once
#include "engine/base/Random.h"
#include "game/battle/BattleRecords.h"
#include "game/records/battle/MonsterTeamInBattle.h"
#include "localworld/backend/LocalPlayers.h"

/// A player or bot who takes part in a battle, and the team.
struct Combatant {
  RpcClientInitializeData info;
  MonsterTeamInBattle team;
};

/// The player with the selected team. What the tables don't allow is corrected.
Combatant CombatantFor(const LocalPlayer& player);
/// What the player's trainer wears now.
Outfit OutfitOf(const LocalPlayer& player, Gender gender);
/// A bot with monsters of these levels. The same random numbers give the same bot.
Combatant MakeBot(const std::vector<int>& levels, Random& random);
/// A bot that is stored, with its own monsters at these levels.
Combatant CombatantFor(const LocalPlayer& bot, const std::vector<int>& levels, Random& random);
/// One of the bot's monsters. Its skills are chosen from those that the race can have.
std::shared_ptr<MonsterDataInBattle> BotsMonster(const MonsterDef& race, int level, Random& random);
/// The levels for a bot's monsters. Their sum is that of the team, but all are about equal. So a player with a favourite monster
/// has one that is stronger.
std::vector<int> LevelsOf(const MonsterTeamInBattle& team);
/// How many monsters a bot has against a player with this fame. Beginners meet two, so that their first battles are short.
int MonstersAgainst(int ownMonsters, int fame);
/// The levels of the monsters that a bot has against this team.
std::vector<int> LevelsAgainst(const MonsterTeamInBattle& team, int fame);
/// Whether the teams have equally many monsters, whose levels differ by half a level at most on average. Then skill decides, and
/// not time or money.
bool AreAlike(const MonsterTeamInBattle& first, const MonsterTeamInBattle& second);
