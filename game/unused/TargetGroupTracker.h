#pragma once
// For arenas whose camera follows the monsters. The game's own arenas have fixed camera positions, see BattleCameraController.
#include "engine/render/world/CameraRig.h"
#include "game/figures/monsters/MonsterView.h"

/// Stays in the middle of a monster, or at its parent if there is no monster.
class CameraPivot : public Component {
 public:
  Ref<MonsterView> monster;
  void UpdatePosition();

 protected:
  void OnUpdate(float) override { UpdatePosition(); }

 private:
  float minY = 0.5f;
  COMPONENT(CameraPivot, Component, FIELDS(minY) CALLS(UpdatePosition))
};

/// Gives each camera pivot of a group as much room as its monster needs.
class TargetGroupTracker : public Component {
 public:
  using Required = Neighbours<CameraGroup>;
  /// Call this when the monsters have changed. Each pivot then gets the visible monster next to it.
  void UpdateBounds();

 protected:
  void OnUpdate(float seconds) override;

 private:
  float factor = 0.5f;
  float radiusLerpSpeed = 2;  // in metres per second
  float minRadius = 1, maxRadius = 99999;
  std::vector<float> targetRadius;  // by the index in the group
  COMPONENT(TargetGroupTracker, Component, FIELDS(factor, radiusLerpSpeed, minRadius, maxRadius) CALLS(UpdateBounds))
};
