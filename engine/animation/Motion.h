#pragma once
#include "engine/animation/TweenState.h"
#include "engine/objects/UpdateList.h"

/// All that moves by itself in the world, stepped in the phases for tweens and for animation. Made when something
/// first moves, and ends with its world.
class Motion : public Owner {
 public:
  static Motion& Get();

  TweenList tweens;
};
