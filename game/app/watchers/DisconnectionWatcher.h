#pragma once
#include "engine/objects/Object.h"
#include "game/base/GameEvents.h"

/// Reports lost connections to analytics, but not those at the end of a battle, or after the phone was asleep.
class DisconnectionWatcher : public Component {
 protected:
  void OnStart() override;

 private:
  void OnConnectionQualityChanged(ConnectionQuality quality, NetErrorCode code);
  int codesToIgnore = 0;  // bits of error codes; a code is ignored if all its bits are set here
  COMPONENT(DisconnectionWatcher, Component, FIELDS(codesToIgnore))
};
