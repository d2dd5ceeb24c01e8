#pragma once
#include <string_view>
#include <vector>

/// A class that definitions can name, and the parameters that it reads from them.
struct ControllerClass {
  std::string_view name;
  std::string_view params = {};  // separated by blanks
};

/// The classes that skills, buffs and styles can name, and the conditions that skills' "ai" data can name. For a condition
/// `params` says what its value is. RegisterBattleClasses() fills these lists. Where a list is empty, every name is accepted.
struct KnownControllers {
  std::vector<ControllerClass> skills = {}, buffs = {}, styles = {}, conditions = {};
};
KnownControllers& Controllers();

/// Null for an unknown name. An empty name stands for "Default".
const ControllerClass* FindController(const std::vector<ControllerClass>& classes, std::string_view name);
