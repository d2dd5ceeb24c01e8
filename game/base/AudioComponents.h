#pragma once
#include "engine/objects/Component.h"

/// Plays a sound by its name from an animation or a button.
class PlaySound : public Component {
 public:
  void PlayOneShot(std::string clipname);
  COMPONENT(PlaySound, Component, CALLS(PlayOneShot))
};
