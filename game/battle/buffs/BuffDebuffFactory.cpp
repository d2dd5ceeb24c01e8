#include "game/battle/buffs/BuffDebuffFactory.h"

#include "game/battle/buffs/BuffMakers.h"

namespace {
BuffMakers MakeMakers() {
  BuffMakers makers;
  // These do nothing themselves: skills and other buffs only ask whether they are there.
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

const BuffMakers& AllBuffs() {
  static const BuffMakers makers = MakeMakers();
  return makers;
}
}  // namespace

std::vector<ControllerClass> BuffClasses() { return ClassesOf(AllBuffs()); }

Owned<BuffControllerBase> CreateBuffController(std::string_view className) {
  return MakeController(AllBuffs(), className, "Error instantiating buff: Unsupported className: ");
}
