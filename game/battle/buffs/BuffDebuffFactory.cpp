#include "game/battle/buffs/BuffDebuffFactory.h"

#include "game/battle/ControllerMakers.h"

namespace {
template <class T> Owned<BuffControllerBase> NewBuff() { return Make<T>(); }
}  // namespace

Owned<BuffControllerBase> CreateBuffController(std::string_view className) {
  static const ControllerMakers<BuffControllerBase> makers = {{"Default", NewBuff<BuffControllerBase>}};
  return MakeController(makers, className, "Error instantiating buff: Unsupported className: ");
}
