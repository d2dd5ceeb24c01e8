#include "game/app/watchers/GameStateWatcher.h"

#include "game/app/GameManager.h"
#include "game/contracts/AnalyticsEvents.h"

void GameStateWatcher::OnStart() {
  object->Get<GameManager>()->OnStateChanged.Connect(this, [](GameStateTag before, GameStateTag now) {
    AnalyticsEvents().GameStateChanged(std::string(NameOf(before)), std::string(NameOf(now)));
  });
}
