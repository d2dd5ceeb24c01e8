#include "game/battle-view/effects/ConnectedPrefabs.h"

void BeamBody::Initialize(MonsterView&, MonsterView& target) {
  m_target = &target;
  OnLateUpdate(0);
}

void BeamBody::OnLateUpdate(float) {
  if (m_target && limitPlanePos) limitPlanePos->transform.SetPosition(m_target->GetWorldSpaceCenter());
}

void ParticleToTarget::Initialize(MonsterView&, MonsterView& target) {
  m_target = &target;
  if (!particleSystem) particleSystem = object->Get<Particles>();
}

void ParticleToTarget::OnLateUpdate(float) {
  if (!m_target || !particleSystem) return;
  Vec3 destination = m_target->GetWorldSpaceCenter() - m_target->object->transform.forward() * 0.5f;
  if (particleSystem->local) destination = particleSystem->object->transform.ToLocal(destination);
  for (Particle& particle : particleSystem->live()) {
    float left = Clamp01(particle.left / particle.life);
    particle.place = destination + (particle.place - destination) * left;
    bool arrives = particle.left <= 0 && !particleSystem->subEmitters.empty();
    if (arrives && particleSystem->subEmitters[0]->live().empty()) particleSystem->Trigger(0, particle);
  }
}
