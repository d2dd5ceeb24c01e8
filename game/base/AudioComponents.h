#pragma once
#include "engine/objects/Component.h"

/// Lets an animation or a button play a sound by its name.
class PlaySound : public Component {
 public:
  void PlayOneShot(std::string clipname);
  COMPONENT(PlaySound, Component, CALLS(PlayOneShot))
};
