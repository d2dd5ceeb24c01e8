#include "game/contracts/ArenaShown.h"

#include "game/base/GameReset.h"

Signal<>& OnArenaShown() {
  static Signal<>& shown = *new Signal<>();
  return shown;
}

static const ForgetOnReset forgetArena([] { OnArenaShown().DisconnectAll(); });
