#include "game/app/watchers/DisconnectionWatcher.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "game/battle/Battle.h"
#include "game/contracts/AnalyticsEvents.h"

void DisconnectionWatcher::OnStart() {
  GameEvents().ConnectionQualityChanged.Connect(
      this, [this](ConnectionQuality quality, NetErrorCode code) { OnConnectionQualityChanged(quality, code); });
}

void DisconnectionWatcher::OnConnectionQualityChanged(ConnectionQuality quality, NetErrorCode code) {
  bool isIgnored = code == NetErrorCode::DISCONNECTED_IN_BACKGROUND || (int(code) & codesToIgnore) == int(code);
  if (quality != ConnectionQuality::NO_CONNECTION || isIgnored) return;
  Battle* battle = world().First<Battle>();
  if (battle && battle->CurrentState() && *battle->CurrentState() > Battle::States::INBATTLE) return;
  LogInfo("Disconnection or error detected: {}. Analytics event will be reported. ", NameOf(code));
  AnalyticsEvents().Disconnection(std::string(NameOf(code)), battle ? "Battle" : "Menu");
}
