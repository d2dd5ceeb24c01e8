#pragma once
#include "engine/render/world/Particles.h"
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"
#include "game/figures/monsters/MonsterView.h"

/// On a ray's look: it reaches from where its monster looks to the target's middle.
class BeamBody : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Object> begin, limitPlanePos;  // the ray's ends
  Ref<MonsterView> m_origin, m_target;
  COMPONENT(BeamBody, Component, FIELDS(begin, limitPlanePos))
};

/// Lets particles fly from where they begin to the target's middle, in the time that they live.
class ParticleToTarget : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 protected:
  void OnLateUpdate(float) override;

 private:
  Ref<Particles> particleSystem;  // none: the one beside it
  Ref<MonsterView> m_target;
  COMPONENT(ParticleToTarget, Component, FIELDS(particleSystem))
};
