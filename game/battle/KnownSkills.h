#pragma once
#include <algorithm>

#include "game/battle/IBattleEffector.h"
#include "game/records/tables/DefinitionTables.h"

/// The ids of skills for which there are special rules. Their definitions are in the table of skills.
namespace KnownSkills {
constexpr int HardShell = 61, Dodge = 69, NetThrow = 164, Earthquake = 169, LifeLeech = 184, HighJump = 186, Whisper = 195,
              GhostArrow = 197, SeekerBolt = 207, SoulPierce = 211;
/// These skills hit a monster even while it jumps.
constexpr int reachJumpers[] = {13, 15, 32, 168, 170, 190};
}  // namespace KnownSkills

/// Whether a monster that jumps high enough escapes the skill.
inline bool CanBeJumped(const SkillDef& skill) {
  if (skill.id == KnownSkills::Earthquake) return true;
  bool comesAlongTheGround = skill.movementType == MovementType::Melee || skill.movementType == MovementType::Projectile;
  return comesAlongTheGround && !std::ranges::count(KnownSkills::reachJumpers, skill.id);
}

/// Whether armour and shells don't lessen the damage. That is so for poison and for SoulPierce.
inline bool PassesArmour(const IScaledDef* effect) {
  const BuffDef* buff = AsBuff(effect);
  return IsSkill(effect, KnownSkills::SoulPierce) || (buff && buff->tag == "Poison");
}

/// The first skill with this name. Null if there is none.
inline std::shared_ptr<const SkillDef> FindSkillDef(const DefinitionTables& tables, std::string_view name) {
  auto found = std::ranges::find(tables.SkillDefs.AsList(), name, &SkillDef::name);
  return found == tables.SkillDefs.AsList().end() ? nullptr : tables.SkillDefs.Share(found->id);
}
