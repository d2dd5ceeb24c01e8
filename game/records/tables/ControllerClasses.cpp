#include "game/records/tables/ControllerClasses.h"

#include <algorithm>

KnownControllers& Controllers() {
  static KnownControllers known;
  return known;
}

const ControllerClass* FindController(const std::vector<ControllerClass>& classes, std::string_view name) {
  static constexpr ControllerClass trusted;
  if (classes.empty()) return &trusted;
  auto found = std::ranges::find(classes, name.empty() ? "Default" : name, &ControllerClass::name);
  return found == classes.end() ? nullptr : &*found;
}
