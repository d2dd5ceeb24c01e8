#pragma once
// The tables about races of monsters. Members are named as the tables' columns.
#include "game/records/monsters/Attribute.h"

/// How a race moves to its target for a melee attack.
struct MonsterMovementParams {
  std::string curveName;
  float stepTime = 0;
  float waitBetweenSteps = 0;
  float heightOffset = 0;
  float stepHeight = 0;
  float stepLength = 0;
  float lastStepMultiplier = 1;
  bool operator==(const MonsterMovementParams&) const = default;
  DESCRIBE(MonsterMovementParams, Nothing,
           FIELDS(curveName, stepTime, waitBetweenSteps, heightOffset, stepHeight, stepLength, lastStepMultiplier))
};

/// One race.
struct MonsterDef {
  std::string name;           // a new monster has this as its nickname
  std::string monsterRaceID;  // a number, as text
  int raceOrder = 0;
  std::string localizedDescription;
  int flying = 0;
  int mainAttribute1 = 0;  // numbers of Attribute, or -1 for none
  int mainAttribute2 = 0;
  int levelUpCurve = 0;  // candy for each level; this and goldLevelUpCurve are indices into the list of level-up curves
  int attributePointsCurve = 0;
  int goldLevelUpCurve = 0;
  int hpGrowthCurve = 0;  // this and the next ones are indices into the list of growth curves
  int mpGrowthCurve = 0;
  int energyRecoverGrowthCurve = 0;
  std::string passiveBuffName;
  int tierLevel = 0;
  int tierRate = 0;
  float entityRadius = 0;
  std::string mov_melee_curveName;
  float mov_melee_stepTime = 0;
  float mov_melee_waitBetweenSteps = 0;
  float mov_melee_heightOffset = 0;
  float mov_melee_stepHeight = 0;
  float mov_melee_stepLength = 0;
  float mov_melee_lastStepMultiplier = 0;
  int disabled = 0;  // the client doesn't load a race for which this isn't 0

  const std::string& ID() const { return monsterRaceID; }
  MonsterMovementParams GetMonsterMovementParams() const {
    return {mov_melee_curveName,  mov_melee_stepTime,   mov_melee_waitBetweenSteps,  mov_melee_heightOffset,
            mov_melee_stepHeight, mov_melee_stepLength, mov_melee_lastStepMultiplier};
  }
  DESCRIBE(MonsterDef, Nothing,
           FIELDS(name, monsterRaceID, raceOrder, localizedDescription, flying, mainAttribute1, mainAttribute2, levelUpCurve,
                  attributePointsCurve, goldLevelUpCurve, hpGrowthCurve, mpGrowthCurve, energyRecoverGrowthCurve, passiveBuffName,
                  tierLevel, tierRate, entityRadius, mov_melee_curveName, mov_melee_stepTime, mov_melee_waitBetweenSteps,
                  mov_melee_heightOffset, mov_melee_stepHeight, mov_melee_stepLength, mov_melee_lastStepMultiplier, disabled))
};

struct MonsterEvolutionDef {
  int monsterEvoFamily = 0;
  std::string monsterRaceID;     // a monster of this race …
  std::string evoMonsterRaceID;  // … becomes one of this race
  int evoLevel = 0;
  int gold = 0;
  DESCRIBE(MonsterEvolutionDef, Nothing, FIELDS(monsterEvoFamily, monsterRaceID, evoMonsterRaceID, evoLevel, gold))
};

/// Which skill a race can learn.
struct MonsterSkillDef {
  std::string MonsterRaceID;
  std::string MonsterName;
  std::string SkillName;
  int SkillId = 0;
  int MinLevel = 0;
  int Price = 0;  // in gold
  int PriorityForTeamCreator = 1;
  int AttributePriority = 5;
  DESCRIBE(MonsterSkillDef, Nothing,
           FIELDS(MonsterRaceID, MonsterName, SkillName, SkillId, MinLevel, Price, PriorityForTeamCreator, AttributePriority))
};

struct BattleStyleDef {
  int id = 0;
  std::string name;  // the name of the style's class
  std::string displayName;
  std::string description;
  int ID() const { return id; }
  DESCRIBE(BattleStyleDef, Nothing, FIELDS(id, name, displayName, description))
};

/// Which battle style a race can use.
struct StyleLearningDef {
  std::string MonsterRaceID;
  int StyleId = 0;
  int MinLevel = 0;
  DESCRIBE(StyleLearningDef, Nothing, FIELDS(MonsterRaceID, StyleId, MinLevel))
};
