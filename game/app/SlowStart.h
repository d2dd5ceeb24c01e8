#pragma once
#include "engine/objects/Object.h"

/// Tells whoever has waited long on the loading screen that the game goes on trying, and offers to begin anew.
class SlowStart : public Component {
 public:
  void Retry();

 protected:
  void OnUpdate(float seconds) override;

 private:
  float m_waited = 0;        // seconds
  Ref<Object> offer, usual;  // one of them shows
  COMPONENT(SlowStart, Component, FIELDS(offer, usual) CALLS(Retry))
};
