#include "game/battle-view/effects/ConnectedPrefabs.h"

void BeamBody::Initialize(MonsterView& origin, MonsterView& target) {
  m_origin = &origin;
  m_target = &target;
  OnLateUpdate(0);
}

void BeamBody::OnLateUpdate(float) {
  if (m_target && limitPlanePos) limitPlanePos->transform.SetPosition(m_target->GetWorldSpaceCenter());
  if (!m_origin || !begin) return;
  Box body = m_origin->bounds();
  Vec3 half = (body.high - body.low) / 2.f, face(half.x * 0.85f, half.y * 0.1f, 0);
  begin->transform.SetPosition(body.centre() + m_origin->object->transform.rotation() * face);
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
