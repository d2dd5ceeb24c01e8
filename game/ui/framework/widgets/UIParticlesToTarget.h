#pragma once
#include "engine/base/Curve.h"
#include "engine/base/Signal.h"
#include "engine/objects/Object.h"
#include "engine/render/world/Particles.h"

/// Pulls the particles beside it to a place, and tells when the first one is there.
class UIParticlesToTarget : public Component {
 public:
  Signal<> onFirstParticleArrived;
  /// In the world. Tells of the next arrival again.
  void Initialize(Vec3 targetPosWorldSpace);
  void ClearEvents() { onFirstParticleArrived.DisconnectAll(); }

 protected:
  void OnLateUpdate(float seconds) override;

 private:
  Gradient colorOverDistanceSqr;  // from 0 at the target to 1 at the start
  Curve speed;                    // units a second, over a particle's life
  Vec3 m_targetPosWorldSpace{0, 0, 0};
  bool triggered = true;
  COMPONENT(UIParticlesToTarget, Component, FIELDS(onFirstParticleArrived, colorOverDistanceSqr, speed))
};
