#pragma once
#include "game/base/Injector.h"

/// What a battle's arena may do already. The screens on the way to the battle set this. There is one for the whole run.
struct ArenaAdmission : Owner {
  bool mayLoad = true;
  bool mayShow = true;  // the arena may replace the menu
  DESCRIBE(ArenaAdmission, Nothing)
};
