#pragma once
#include "game/data/GameDataManager.h"
#include "game/records/monsters/MonsterData.h"

/// What a monster is at its level, and what the next one brings and takes.
struct MonsterGrowth {
  explicit MonsterGrowth(const MonsterData& monster);
  int hp = 0, points = 0;          // hit points, and points for its attributes
  int nextHp = 0, nextPoints = 0;  // 0: there is no next level
  int candy = 0, candyNeeded = 0;  // toward it
  int gold = 0;                    // for it
  /// What it becomes, once it has the level for that; it doesn't level up then.
  const MonsterEvolutionDef* evolution = nullptr;

  bool IsLast() const { return candyNeeded == 0; }
  bool HasCandy() const { return !IsLast() && candy >= candyNeeded; }
};

/// The nickname if it is one that may be shown, else the race's name.
std::string NameOfMonster(const MonsterData& monster);
/// "Level 4"
std::string LevelText(int level);
/// The card in the colour of the race's main attribute, so that players recognise monsters of one kind from afar.
Asset<Sprite> CardOfRace(std::string_view race);
