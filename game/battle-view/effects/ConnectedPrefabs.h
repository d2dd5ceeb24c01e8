#pragma once
#include "engine/render/world/Particles.h"
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"
#include "game/figures/monsters/MonsterView.h"

/// Lets a ray reach from the caster's front to the middle of the target.
class BeamBody : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Object> begin, limitPlanePos;  // the two ends of the ray
  Ref<MonsterView> m_origin, m_target;
  COMPONENT(BeamBody, Component, FIELDS(begin, limitPlanePos))
};

/// Lets particles fly from where they begin to the middle of the target. They get there at the end of their lifetime.
class ParticleToTarget : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Particles> particleSystem;  // if it is null, the one on the same object
  Ref<MonsterView> m_target;
  COMPONENT(ParticleToTarget, Component, FIELDS(particleSystem))
};
