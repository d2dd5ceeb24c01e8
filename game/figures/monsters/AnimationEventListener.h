#pragma once
#include <string>

#include "engine/objects/Object.h"

/// On a monster's picture. Tells the monster what the clips call out, but only while this picture is the visible one.
class AnimationEventListener : public Component {
 public:
  /// Called by clips: "PlaySound_Attack" is a cry, and any other name an effect of the monster's present skill.
  void OnAnimationEventProduced(std::string name);
  COMPONENT(AnimationEventListener, Component, CALLS(OnAnimationEventProduced))
};
