#pragma once
#include "engine/objects/Object.h"

/// If the loading screen takes too long, it tells the player that the game is still trying, and offers to start again.
class SlowStart : public Component {
 public:
  void Retry();

 protected:
  void OnUpdate(float seconds) override;

 private:
  float m_waited = 0;        // in seconds
  Ref<Object> offer, usual;  // only one of them is visible
  COMPONENT(SlowStart, Component, FIELDS(offer, usual) CALLS(Retry))
};
