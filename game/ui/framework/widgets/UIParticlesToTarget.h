#pragma once
#include "engine/base/Curve.h"
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"
#include "engine/render/world/Particles.h"

/// Pulls the particles of the same object to a place, and tells when the first has arrived.
class UIParticlesToTarget : public Component {
 public:
  Signal<> onFirstParticleArrived;
  /// Sets the place in the world's coordinates, and waits for a new arrival.
  void Initialize(Vec3 targetPosWorldSpace);
  void ClearEvents() { onFirstParticleArrived.DisconnectAll(); }

 protected:
  void OnLateUpdate(float seconds) override;

 private:
  Gradient colorOverDistanceSqr;  // 0 is at the target, and 1 at the start
  Curve speed;                    // in units per second, during a particle's life
  Vec3 m_targetPosWorldSpace{0, 0, 0};
  bool triggered = true;
  COMPONENT(UIParticlesToTarget, Component, FIELDS(onFirstParticleArrived, colorOverDistanceSqr, speed))
};
