#pragma once
#include <optional>
#include <string>

class SkillDef;

/// What buttons and cast bars show of a skill: what its definition says, unless something else is set.
struct SkillDisplay {
  std::optional<int> castIcon;
  std::optional<int> buttonIcon;
  std::optional<std::string> name;

  // -1 and an empty text for an empty slot.
  int CastIcon(const SkillDef* skill) const;
  int ButtonIcon(const SkillDef* skill) const;
  /// In the player's language.
  std::string Name(const SkillDef* skill) const;
};
