#include "game/battle/skills/SkillFactory.h"

#include "game/battle/skills/SkillMakers.h"

namespace {
SkillMakers MakeMakers() {
  SkillMakers makers;
  // These do only what their definitions say.
  for (const char* name :
       {"Default", "AfterShock", "BiteSkill", "BloomsdaySkill", "DarkRitual", "Gigavolt", "Headbutt", "Immaterial", "Kattogan",
        "MagicWhirlwind", "MeditateSkill", "PhoenixSkill", "PiroPiroSeed", "ScaryFace", "WaterCannon"})
    makers[name] = NewSkill<SkillControllerBase>;
  AddAttackSkills(makers);
  AddSupportSkills(makers);
  AddDoubleTapSkills(makers);
  AddLastingSkills(makers);
  AddMovingSkills(makers);
  AddCopyingSkills(makers);
  return makers;
}

const SkillMakers& AllSkills() {
  static const SkillMakers makers = MakeMakers();
  return makers;
}
}  // namespace

std::vector<ControllerClass> SkillClasses() { return ClassesOf(AllSkills()); }

Owned<SkillControllerBase> CreateSkillController(std::string_view className) {
  return MakeController(AllSkills(), className, "Unsupported skill controllerScript: ");
}
