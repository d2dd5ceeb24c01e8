#pragma once
// Each file of skills has a function here that adds its classes to the factory's list.
#include "game/battle/ControllerMakers.h"
#include "game/battle/skills/SkillControllerBase.h"

using SkillMakers = ControllerMakers<SkillControllerBase>;
template <class T> Owned<SkillControllerBase> NewSkill() { return Make<T>(); }

void AddAttackSkills(SkillMakers& makers);
void AddSupportSkills(SkillMakers& makers);
void AddDoubleTapSkills(SkillMakers& makers);
void AddLastingSkills(SkillMakers& makers);
void AddMovingSkills(SkillMakers& makers);
void AddCopyingSkills(SkillMakers& makers);
