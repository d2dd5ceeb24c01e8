#pragma once
#include "engine/objects/Object.h"
#include "engine/render/world/CameraRig.h"

/// Changes a camera's direction and angle so that the area around its target fills this element's rectangle, whatever the
/// screen's size.
class StageFrame : public Component {
 public:
  /// Makes the area high enough for a whole figure on the stage's ground, even with a hat.
  void MakeRoomFor(Object& figure);

 protected:
  void OnUpdate(float) override;

 private:
  Ref<RigCamera> shot;
  Vec2 shows{2, 2};    // the area's width and height in metres
  float m_height = 0;  // if the figure needs more than that
  COMPONENT(StageFrame, Component, FIELDS(shot, shows))
};
