#include "game/battle/buffs/BuffDebuffFactory.h"

#include "game/battle/buffs/BuffMakers.h"

namespace {
BuffMakers AllBuffs() {
  BuffMakers makers;
  // They are only there: others ask for them.
  for (const char* name :
       {"Default", "MoodAngry", "MoodBase", "MoodLazy", "MoodNormal", "PlanetBuff", "SleepPowder", "TackleBuff"})
    makers[name] = NewBuff<BuffControllerBase>;
  AddControlBuffs(makers);
  AddStatBuffs(makers);
  AddDamageBuffs(makers);
  AddEvasionBuffs(makers);
  AddOverTimeBuffs(makers);
  AddAreaBuffs(makers);
  AddOrbBuffs(makers);
  return makers;
}
}  // namespace

Owned<BuffControllerBase> CreateBuffController(std::string_view className) {
  static const BuffMakers makers = AllBuffs();
  return MakeController(makers, className, "Error instantiating buff: Unsupported className: ");
}
