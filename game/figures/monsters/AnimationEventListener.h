#pragma once
#include <string>

#include "engine/objects/Object.h"

/// On a monster's picture: lets its monster hear what the clips call out, but only of the side that is seen.
class AnimationEventListener : public Component {
 public:
  /// For clips: "PlaySound_Attack" is a cry, any other name an effect of the skill in progress.
  void OnAnimationEventProduced(std::string name);
  COMPONENT(AnimationEventListener, Component, CALLS(OnAnimationEventProduced))
};
