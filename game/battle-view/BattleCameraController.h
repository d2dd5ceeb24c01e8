#pragma once
#include "engine/render/world/CameraRig.h"

/// How the camera sees a battle's two monsters.
struct CameraData {
  Vec3 cameraPosition{0};  // in the arena's own space, where the player's side is the near one
  float fieldOfView = 0;
  Vec2 screen{0};  // where the arena's middle appears on the screen, as shares from the lower left

  CameraData& Add(const CameraData& other, float weight);
};

/// Moves a battle's camera so that both monsters fit on any screen. When they change, it glides to the new place. It blends
/// between framings that tools/arenas/framings.py has found.
class BattleCameraController : public Component {
 public:
  using Required = Neighbours<RigCamera>;
  /// Sets the heights of the player's monster and of its opponent.
  void Reframe(float ownHeight, float enemyHeight);
  /// Shakes the camera for so many seconds. An amplitude of 1 suits a hard blow.
  void Shake(float seconds, float amplitude);
  void StopShake() { m_shakeLeft = 0; }

  static CameraData FramingFor(float ownHeight, float enemyHeight, float aspect);

 protected:
  void OnUpdate(float seconds) override;

 private:
  void Glide(const CameraData& target, float seconds);

  float own = 2, other = 2;
  float lerpSeconds = 0.5f;
  bool m_hasArrived = false;  // the camera jumps to the first framing, and glides to all later ones
  CameraData m_shown;
  CameraData m_velocity;
  float m_shakeSeconds = 1, m_shakeLeft = 0, m_shakeAmplitude = 0;
  COMPONENT(BattleCameraController, Component, FIELDS(own, other, lerpSeconds))
};
