#pragma once
#include "engine/objects/Object.h"
#include "engine/render/world/CameraRig.h"

/// Turns and widens a shot until what stands around the point that it looks at fills this rectangle, whatever the screen.
class StageFrame : public Component {
 public:
  /// Also all of a figure that stands on the stage's ground, with its hat.
  void MakeRoomFor(Object& figure);

 protected:
  void OnUpdate(float) override;

 private:
  Ref<RigCamera> shot;
  Vec2 shows{2, 2};    // how wide and high that is, in units of the world
  float m_height = 0;  // of the figure, if it needs more
  COMPONENT(StageFrame, Component, FIELDS(shot, shows))
};
