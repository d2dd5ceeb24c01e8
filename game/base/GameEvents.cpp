#include "game/base/GameEvents.h"

#include <memory>

namespace {
std::unique_ptr<GameEventHub>& Hub() {
  static auto hub = std::make_unique<GameEventHub>();
  return hub;
}
}  // namespace

GameEventHub& GameEvents() { return *Hub(); }
void ResetGameEvents() { Hub() = std::make_unique<GameEventHub>(); }
