#include "game/records/tables/ControllerClasses.h"

#include "engine/base/Find.h"

KnownControllers& Controllers() {
  static KnownControllers known;
  return known;
}

const ControllerClass* FindController(const std::vector<ControllerClass>& classes, std::string_view name) {
  static constexpr ControllerClass trusted;
  if (classes.empty()) return &trusted;
  return FindIn(classes, name.empty() ? "Default" : name, &ControllerClass::name);
}
