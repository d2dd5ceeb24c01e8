#include "game/battle/skills/SkillFactory.h"

#include "game/battle/skills/SkillMakers.h"

namespace {
SkillMakers AllSkills() {
  SkillMakers makers;
  // All that these do stands in their definitions.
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
}  // namespace

Owned<SkillControllerBase> CreateSkillController(std::string_view className) {
  static const SkillMakers makers = AllSkills();
  return MakeController(makers, className, "Unsupported skill controllerScript: ");
}
