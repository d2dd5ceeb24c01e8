#pragma once
#include "game/base/Injector.h"

/// How far a battle's arena may come by now: whoever covers the way there decides. One for the whole run.
struct ArenaAdmission : Owner {
  bool mayLoad = true;
  bool mayShow = true;  // in place of the menu
  DESCRIBE(ArenaAdmission, Nothing)
};
