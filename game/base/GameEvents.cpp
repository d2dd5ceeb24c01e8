#include "game/base/GameEvents.h"

#include <memory>

#include "game/base/GameReset.h"

namespace {
std::unique_ptr<GameEventHub>& Hub() {
  static auto hub = std::make_unique<GameEventHub>();
  return hub;
}
}  // namespace

GameEventHub& GameEvents() { return *Hub(); }
void ResetGameEvents() { Hub() = std::make_unique<GameEventHub>(); }
static const ForgetOnReset forgetGameEvents(&ResetGameEvents);
