#pragma once
#include "game/records/monsters/Attribute.h"
#include "game/records/tables/MonsterDef.h"

class SkillControllerBase;

/// Which skill was used, with the monster's values at that time.
struct SkillRecord {
  int monsterUID = 0;  // a hash of the id
  int skillID = -1;
  int skillIndex = -1;
  int mpCost = 0;
  float castTime = 0;
  AttributeLevels modifiableAttributes;
  MonsterMovementParams monsterMovementParams;

  SkillRecord() = default;
  explicit SkillRecord(const SkillControllerBase& skill);
  DESCRIBE(SkillRecord, Nothing,
           FIELDS(monsterUID, skillID, skillIndex, mpCost, castTime, modifiableAttributes, monsterMovementParams))
};
