#include "game/battle/monster/SkillRecord.h"

#include "game/battle/monster/MonsterController.h"

SkillRecord::SkillRecord(const SkillControllerBase& skill)
    : monsterUID(skill.HashedOwnerMonsterUID()),
      skillID(skill.SkillDefinition() ? skill.SkillDefinition()->id : -1),
      skillIndex(skill.SkillIndex()),
      mpCost(skill.ModifiableMpCost()),
      castTime(skill.ModifiableCastTime()),
      modifiableAttributes(skill.monster().Attributes()),
      monsterMovementParams(
          skill.mockupMonsterMovementParams.value_or(skill.monster().GetMonsterDef().GetMonsterMovementParams())) {}
