#include "game/ui/framework/widgets/UIParticlesToTarget.h"

void UIParticlesToTarget::Initialize(Vec3 targetPosWorldSpace) {
  m_targetPosWorldSpace = targetPosWorldSpace;
  triggered = false;
}

void UIParticlesToTarget::OnLateUpdate(float seconds) {
  Particles* particles = object->Get<Particles>();
  if (!particles || particles->live().empty()) return;
  Vec3 target = particles->local ? object->transform.ToLocal(m_targetPosWorldSpace) : m_targetPosWorldSpace;
  Vec3 start = particles->local ? Vec3(0) : object->transform.position();
  float whole = std::max(glm::dot(target - start, target - start), 0.001f);
  for (Particle& particle : particles->live()) {
    if (particles->onCanvas) particle.place.z = particle.velocity.z = 0;
    particle.place = MoveTowards(particle.place, target, speed.At(1 - particle.left / particle.life) * seconds);
    float ratio = glm::dot(particle.place - target, particle.place - target) / whole;
    if (!colorOverDistanceSqr.keys.empty()) particle.colour = colorOverDistanceSqr.At(ratio);
    if (ratio <= 0.05f && !std::exchange(triggered, true)) onFirstParticleArrived();
  }
}
