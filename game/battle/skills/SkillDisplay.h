#pragma once
#include <optional>
#include <string>

class SkillDef;

/// What buttons and cast bars show of a skill. A value that isn't set comes from the definition.
struct SkillDisplay {
  std::optional<int> castIcon;
  std::optional<int> buttonIcon;
  std::optional<std::string> name;

  // −1, or an empty text, if the slot is empty.
  int CastIcon(const SkillDef* skill) const;
  int ButtonIcon(const SkillDef* skill) const;
  /// Its name in the player's language.
  std::string Name(const SkillDef* skill) const;
};
