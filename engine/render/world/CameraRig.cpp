#include "engine/render/world/CameraRig.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/render/world/Camera.h"

void RigCamera::OnEnable() {
  static int enabled = 0;
  m_turnOfEnabling = ++enabled;
  m_arrived = false;
}

float RigCamera::FieldOfViewFor(float aspect) const {
  if (aspect >= narrowest) return fieldOfView;
  return glm::degrees(2 * std::atan(std::tan(glm::radians(fieldOfView) / 2) * narrowest / aspect));
}

/// The rotation, without any tilt, at which `at` appears at its place in the picture.
Quat RigCamera::Aim(Vec3 at, float aspect) const {
  Vec3 wanted = Normalized(at - object->transform.position());
  if (wanted == Vec3(0)) return object->transform.rotation();
  float high = std::tan(glm::radians(FieldOfViewFor(aspect)) / 2);
  Vec3 seen = glm::normalize(Vec3((picturePlace.x * 2 - 1) * high * aspect, (picturePlace.y * 2 - 1) * high, 1));
  float upright = glm::length(Vec2(seen.y, seen.z));
  float about = std::acos(std::clamp(wanted.y / upright, -1.f, 1.f)) - std::atan2(seen.z, seen.y);
  float ahead = seen.y * std::sin(about) + seen.z * std::cos(about);
  float around = std::atan2(wanted.x, wanted.z) - std::atan2(seen.x, ahead);
  return FromEuler({glm::degrees(about), glm::degrees(around), 0});
}

/// Adds up waves that never repeat together, so that the camera moves irregularly but smoothly.
void RigCamera::AddNoise(Shot& shot) const {
  if (noiseAmplitude == 0) return;
  auto wave = [&](float seed) {
    float t = m_noiseTime;
    return (std::sin(t * 7.3f + seed * 5) + std::sin(t * 12.7f + seed * 11) * 0.6f + std::sin(t * 23.1f + seed * 17) * 0.35f) / 2;
  };
  shot.place += shot.turn * Vec3(wave(1), wave(2), wave(3) * 0.3f) * noiseAmplitude * 0.1f;
  shot.turn = shot.turn * FromEuler(Vec3(wave(4), wave(5), wave(6)) * noiseAmplitude * 0.6f);
}

Shot RigCamera::Film(float seconds, float aspect) {
  Transform& transform = object->transform;
  bool arrives = !std::exchange(m_arrived, true);
  if (follow) {
    Vec3 goal = follow->transform.position() + followOffset;
    if (arrives) m_velocity = Vec3(0);
    transform.SetPosition(arrives ? goal : SmoothDamp(transform.position(), goal, m_velocity, followSeconds, seconds));
  }
  if (lookAt) {
    Vec3 goal = lookAt->transform.position();
    if (arrives) m_seenVelocity = Vec3(0);
    m_seen = arrives || lookSeconds <= 0 ? goal : SmoothDamp(m_seen, goal, m_seenVelocity, lookSeconds, seconds);
    transform.SetRotation(Aim(m_seen, aspect));
  }
  m_noiseTime += seconds * noiseFrequency;
  Shot shot{transform.position(), transform.rotation(), FieldOfViewFor(aspect)};
  AddNoise(shot);
  return shot;
}

void CameraRig::Step(float seconds) {
  Camera* camera = object->Get<Camera>();
  RigCamera* best = nullptr;
  EachLiving<RigCamera>([&](Component& living) {
    auto& candidate = static_cast<RigCamera&>(living);
    if (candidate.IsAwake() &&
        (!best || std::pair(candidate.priority, candidate.m_turnOfEnabling) > std::pair(best->priority, best->m_turnOfEnabling)))
      best = &candidate;
  });
  if (!best) m_active = {};
  if (!camera || !best) return;
  Transform& transform = object->transform;
  if (m_active != Ref<RigCamera>(best)) {
    m_blended = m_active ? 0 : blendSeconds;  // the first camera is shown at once
    m_from = {transform.position(), transform.rotation(), camera->fieldOfView};
    m_active = best;
    best->Arrive();  // its targets may have moved since it was last shown
  }
  IVec2 size = camera->pixelSize();
  Shot shot = best->Film(seconds, float(size.x) / float(std::max(size.y, 1)));
  if (Blending()) {
    m_blended += seconds;
    float share = Eased(blendEase, m_blended / blendSeconds);
    shot = {Lerp(m_from.place, shot.place, share), glm::slerp(m_from.turn, shot.turn, share),
            Lerp(m_from.fieldOfView, shot.fieldOfView, share)};
  }
  transform.SetPosition(shot.place);
  transform.SetRotation(shot.turn);
  camera->fieldOfView = shot.fieldOfView;
}

void CameraGroup::Place() {
  Vec3 sum(0);
  float total = 0;
  for (size_t i = 0; i < members.size(); i++) {
    float weight = i < weights.size() ? weights[i] : 1;
    if (!members[i]) continue;
    sum += members[i]->transform.position() * weight;
    total += weight;
  }
  if (total > 0) object->transform.SetPosition(sum / total);
}
