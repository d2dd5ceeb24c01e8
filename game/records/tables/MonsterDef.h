#pragma once
// The tables about monster races. Members are named like the tables' columns.
#include "game/records/monsters/Attribute.h"

/// How a race steps toward its target in a melee attack.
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
  std::string name;           // also the nickname of a new monster
  std::string monsterRaceID;  // a number as text
  int raceOrder = 0;
  std::string localizedDescription;
  int flying = 0;
  int mainAttribute1 = 0;  // numbers of Attribute; -1 for none
  int mainAttribute2 = 0;
  int levelUpCurve = 0;  // candy a level; this and goldLevelUpCurve are places in the list of level-up curves
  int attributePointsCurve = 0;
  int goldLevelUpCurve = 0;
  int hpGrowthCurve = 0;  // places in the list of growth curves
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
  int disabled = 0;  // such races are left out on loading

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
  std::string monsterRaceID;     // this race …
  std::string evoMonsterRaceID;  // … becomes that one
  int evoLevel = 0;
  int gold = 0;
  DESCRIBE(MonsterEvolutionDef, Nothing, FIELDS(monsterEvoFamily, monsterRaceID, evoMonsterRaceID, evoLevel, gold))
};

/// Which race learns which skill.
struct MonsterSkillDef {
  std::string MonsterRaceID;
  std::string MonsterName;
  std::string SkillName;
  int SkillId = 0;
  int MinLevel = 0;
  int Price = 0;  // gold
  int PriorityForTeamCreator = 1;
  int AttributePriority = 5;
  DESCRIBE(MonsterSkillDef, Nothing,
           FIELDS(MonsterRaceID, MonsterName, SkillName, SkillId, MinLevel, Price, PriorityForTeamCreator, AttributePriority))
};

struct BattleStyleDef {
  int id = 0;
  std::string name;  // the style's class
  std::string displayName;
  std::string description;
  int ID() const { return id; }
  DESCRIBE(BattleStyleDef, Nothing, FIELDS(id, name, displayName, description))
};

/// Which race can use which battle style.
struct StyleLearningDef {
  std::string MonsterRaceID;
  int StyleId = 0;
  int MinLevel = 0;
  DESCRIBE(StyleLearningDef, Nothing, FIELDS(MonsterRaceID, StyleId, MinLevel))
};
