#pragma once
#include "engine/objects/Object.h"
#include "engine/render/world/CameraRig.h"

/// Turns and widens a shot until what stands around the point that it looks at fills this rectangle, whatever the screen.
class StageFrame : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  Ref<RigCamera> shot;
  Vec2 shows{2, 2};  // how wide and high that is, in units of the world
  COMPONENT(StageFrame, Component, FIELDS(shot, shows))
};
