#pragma once
#include "engine/render/world/CameraRig.h"

/// One framing of a battle's two monsters.
struct CameraData {
  Vec3 cameraPosition{0};  // in the arena, whose near side is the player's
  float fieldOfView = 0;
  Vec2 screen{0};  // where the arena's middle shows, from the lower left

  CameraData& Add(const CameraData& other, float weight);
};

/// Beside a battle's rig camera: frames two monsters of any size on any screen, and glides when they change.
/// tools/arenas/framings.py finds the framings between which it blends.
class BattleCameraController : public Component {
 public:
  using Required = Neighbours<RigCamera>;
  /// How high the player's monster and its opponent are.
  void Reframe(float ownHeight, float enemyHeight);
  /// For so many seconds; 1 is a hard blow.
  void Shake(float seconds, float amplitude);
  void StopShake() { m_shakeLeft = 0; }

  static CameraData FramingFor(float ownHeight, float enemyHeight, float aspect);

 protected:
  void OnUpdate(float seconds) override;

 private:
  void Glide(const CameraData& target, float seconds);

  float own = 2, other = 2;
  float lerpSeconds = 0.5f;
  bool m_hasArrived = false;  // the first framing is taken at once
  CameraData m_shown;
  CameraData m_velocity;
  float m_shakeSeconds = 1, m_shakeLeft = 0, m_shakeAmplitude = 0;
  COMPONENT(BattleCameraController, Component, FIELDS(own, other, lerpSeconds))
};
