#include "game/battle/skills/SkillFactory.h"

#include "game/battle/ControllerMakers.h"

namespace {
template <class T> Owned<SkillControllerBase> NewSkill() { return Make<T>(); }
}  // namespace

Owned<SkillControllerBase> CreateSkillController(std::string_view className) {
  static const ControllerMakers<SkillControllerBase> makers = {{"Default", NewSkill<SkillControllerBase>}};
  return MakeController(makers, className, "Unsupported skill controllerScript: ");
}
