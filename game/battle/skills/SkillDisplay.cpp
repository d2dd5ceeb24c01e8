#include "game/battle/skills/SkillDisplay.h"

#include "game/data/LocalizationManager.h"
#include "game/records/tables/SkillDef.h"

int SkillDisplay::CastIcon(const SkillDef* skill) const { return castIcon ? *castIcon : skill ? skill->icon : -1; }
int SkillDisplay::ButtonIcon(const SkillDef* skill) const { return buttonIcon ? *buttonIcon : skill ? skill->icon : -1; }

std::string SkillDisplay::Name(const SkillDef* skill) const {
  if (name) return *name;
  return skill ? GetLocalizedValue(skill->localizedName) : "";
}
