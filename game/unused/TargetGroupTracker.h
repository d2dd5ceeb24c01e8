#pragma once
// For arenas whose camera follows its monsters. Ours knows framings for all sizes, see BattleCameraController.
#include "engine/render/world/CameraRig.h"
#include "game/figures/monsters/MonsterView.h"

/// Stands in the middle of a monster; without one, where its parent is.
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

/// Beside a group of camera pivots: gives each as much room as its monster takes.
class TargetGroupTracker : public Component {
 public:
  using Required = Neighbours<CameraGroup>;
  /// Other monsters have come: each pivot takes the one that shows beside it.
  void UpdateBounds();

 protected:
  void OnUpdate(float seconds) override;

 private:
  float factor = 0.5f;
  float radiusLerpSpeed = 2;  // units a second
  float minRadius = 1, maxRadius = 99999;
  std::vector<float> targetRadius;  // by member
  COMPONENT(TargetGroupTracker, Component, FIELDS(factor, radiusLerpSpeed, minRadius, maxRadius) CALLS(UpdateBounds))
};
