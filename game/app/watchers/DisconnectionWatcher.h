#pragma once
#include "engine/objects/Object.h"
#include "game/base/GameEvents.h"

/// Tells analytics of lost connections, but for those that belong to the end of a battle or to a phone that slept.
class DisconnectionWatcher : public Component {
 protected:
  void OnStart() override;

 private:
  void OnConnectionQualityChanged(ConnectionQuality quality, NetErrorCode code);
  int codesToIgnore = 0;  // as a set of bits: a code all of whose bits are in it is left out
  COMPONENT(DisconnectionWatcher, Component, FIELDS(codesToIgnore))
};
