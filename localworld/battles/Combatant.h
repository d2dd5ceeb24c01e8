#pragma once
#include "engine/base/Random.h"
#include "game/battle/BattleRecords.h"
#include "game/records/battle/MonsterTeamInBattle.h"
#include "localworld/backend/LocalPlayers.h"

/// Who comes to a battle, and with what.
struct Combatant {
  RpcClientInitializeData info;
  MonsterTeamInBattle team;
};

/// The player with the selected team, as far as the tables allow it.
Combatant CombatantFor(const LocalPlayer& player);
/// What the player's trainer wears now.
Outfit OutfitOf(const LocalPlayer& player, Gender gender);
/// Somebody whom the game plays, with monsters of those levels. The same random numbers make the same one.
Combatant MakeBot(const std::vector<int>& levels, Random& random);
/// Somebody whom it plays for longer, with the own monsters at those levels.
Combatant CombatantFor(const LocalPlayer& bot, const std::vector<int>& levels, Random& random);
/// One of its monsters, with a choice of the skills that the race can have.
std::shared_ptr<MonsterDataInBattle> BotsMonster(const MonsterDef& race, int level, Random& random);
/// As strong as the team in sum, but spread evenly: who raises a favourite has a star that no bot has.
std::vector<int> LevelsOf(const MonsterTeamInBattle& team);
/// How many monsters the bot has that a player of that fame meets: first battles are short, so beginners meet two, then more.
int MonstersAgainst(int ownMonsters, int fame);
/// Their levels.
std::vector<int> LevelsAgainst(const MonsterTeamInBattle& team, int fame);
/// As many monsters, on average at most half a level apart: skill decides then, not time or money.
bool AreAlike(const MonsterTeamInBattle& first, const MonsterTeamInBattle& second);
