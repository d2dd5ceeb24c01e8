#pragma once
#include "game/data/GameDataManager.h"
#include "game/records/monsters/MonsterData.h"

/// What a monster has at its level, and what the next level costs and gives.
struct MonsterGrowth {
  explicit MonsterGrowth(const MonsterData& monster);
  int hp = 0, points = 0;          // health, and points for attributes
  int nextHp = 0, nextPoints = 0;  // 0 if there is no next level
  int candy = 0, candyNeeded = 0;  // collected for the next level, and needed for it
  int gold = 0;                    // the price of the next level
  /// The evolution that the monster is ready for, or null. Then it evolves instead of reaching the next level.
  const MonsterEvolutionDef* evolution = nullptr;

  bool IsLast() const { return candyNeeded == 0; }
  bool HasCandy() const { return !IsLast() && candy >= candyNeeded; }
};

/// Gives the nickname if it is allowed, and otherwise the race's name.
std::string NameOfMonster(const MonsterData& monster);
/// Gives a text like "Level 4".
std::string LevelText(int level);
/// Gives the card in the colour of the race's main attribute, by which players recognise monsters of one kind.
Asset<Sprite> CardOfRace(std::string_view race);
