#pragma once
#include <span>
#include <string_view>

/// A class that definitions may name, and the parameters that it reads from them.
struct ControllerClass {
  std::string_view name;
  std::string_view params = {};  // with blanks between
};

/// The classes of the battle's skills, buffs and styles, as peers know them. "Default" or no name is the plain kind.
std::span<const ControllerClass> SkillControllerClasses();
std::span<const ControllerClass> BuffControllerClasses();
std::span<const ControllerClass> StyleControllerClasses();
/// What skills' "ai" data may ask before the game's own players use them. `params` says what the value is.
std::span<const ControllerClass> AIConditionClasses();

/// None for an unknown name.
const ControllerClass* FindController(std::span<const ControllerClass> classes, std::string_view name);
