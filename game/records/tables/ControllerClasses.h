#pragma once
#include <string_view>
#include <vector>

/// A class that definitions may name, and the parameters that it reads from them.
struct ControllerClass {
  std::string_view name;
  std::string_view params = {};  // with blanks between
};

/// The classes of the battle's skills, buffs and styles, as peers know them, and what skills' "ai" data may ask, whose `params`
/// says what the value is. Each stands beside its maker; RegisterBattleClasses() enters them here. Of a kind that nobody has
/// entered all names are taken on trust.
struct KnownControllers {
  std::vector<ControllerClass> skills = {}, buffs = {}, styles = {}, conditions = {};
};
KnownControllers& Controllers();

/// None for an unknown name; no name is "Default".
const ControllerClass* FindController(const std::vector<ControllerClass>& classes, std::string_view name);
