#include "game/battle-view/BattleCameraController.h"

#include <algorithm>

#include "engine/ui/Canvases.h"

namespace {
/// The best framing for two monsters of these heights.
struct Framing {
  float own, other;
  CameraData normal, square;  // for screens of 7:3 and of 1:1
};
constexpr float smallest = 1, medium = 2, largest = 4;
const Framing framings[] = {
    {1, 1, {{4.82f, 1.38f, -22.70f}, 9.03f, {0.536f, 0.633f}}, {{2.62f, 1.49f, -20.98f}, 12.53f, {0.585f, 0.575f}}},
    {1, 2, {{4.41f, 1.25f, -16.10f}, 17.35f, {0.556f, 0.556f}}, {{2.33f, 1.51f, -17.36f}, 19.04f, {0.569f, 0.548f}}},
    {1, 4, {{4.50f, 1.13f, -12.01f}, 34.37f, {0.566f, 0.456f}}, {{2.63f, 1.50f, -14.77f}, 32.31f, {0.565f, 0.472f}}},
    {2, 1, {{8.23f, 2.19f, -26.72f}, 10.24f, {0.526f, 0.545f}}, {{5.29f, 2.95f, -28.11f}, 12.91f, {0.568f, 0.505f}}},
    {2, 2, {{7.03f, 1.90f, -21.01f}, 14.42f, {0.537f, 0.530f}}, {{4.89f, 2.85f, -25.26f}, 15.78f, {0.555f, 0.494f}}},
    {2, 4, {{5.57f, 1.32f, -13.16f}, 31.90f, {0.557f, 0.446f}}, {{3.94f, 2.07f, -17.79f}, 28.70f, {0.552f, 0.456f}}},
    {4, 1, {{14.62f, 3.42f, -22.96f}, 19.06f, {0.520f, 0.419f}}, {{8.26f, 3.37f, -28.26f}, 19.35f, {0.566f, 0.433f}}},
    {4, 2, {{15.53f, 3.44f, -24.68f}, 17.51f, {0.518f, 0.415f}}, {{8.42f, 3.38f, -29.24f}, 18.51f, {0.565f, 0.432f}}},
    {4, 4, {{12.79f, 3.11f, -19.66f}, 23.02f, {0.525f, 0.417f}}, {{8.97f, 3.49f, -26.35f}, 23.63f, {0.525f, 0.418f}}},
};

/// There are framings for three heights. For each monster the two that lie next to its height count.
bool Counts(float madeFor, float height) { return height < medium ? madeFor <= medium : madeFor >= medium; }
}  // namespace

CameraData& CameraData::Add(const CameraData& from, float weight) {
  cameraPosition += from.cameraPosition * weight;
  fieldOfView += from.fieldOfView * weight;
  screen += from.screen * weight;
  return *this;
}

CameraData BattleCameraController::FramingFor(float ownHeight, float enemyHeight, float aspect) {
  Vec2 heights = glm::clamp(Vec2(ownHeight, enemyHeight), smallest, largest);
  float wide = Clamp01((aspect - 1) / (7 / 3.f - 1));
  CameraData sum;
  float weights = 0;
  for (const Framing& framing : framings) {
    if (!Counts(framing.own, heights.x) || !Counts(framing.other, heights.y)) continue;
    float weight = 1 / std::max(glm::length(heights - Vec2(framing.own, framing.other)), 0.0001f);
    sum.Add(framing.normal, weight * wide).Add(framing.square, weight * (1 - wide));
    weights += weight;
  }
  return CameraData().Add(sum, 1 / weights);
}

void BattleCameraController::Reframe(float ownHeight, float enemyHeight) {
  own = ownHeight;
  other = enemyHeight;
}

void BattleCameraController::Shake(float seconds, float amplitude) {
  m_shakeSeconds = m_shakeLeft = seconds;
  m_shakeAmplitude = amplitude;
}

void BattleCameraController::Glide(const CameraData& target, float seconds) {
  if (!std::exchange(m_hasArrived, true)) m_shown = target;
  auto glide = [&](auto CameraData::*part) {
    m_shown.*part = SmoothDamp(m_shown.*part, target.*part, m_velocity.*part, lerpSeconds, seconds);
  };
  glide(&CameraData::cameraPosition);
  glide(&CameraData::fieldOfView);
  glide(&CameraData::screen);
}

void BattleCameraController::OnUpdate(float seconds) {
  Vec2 screen = TheCanvases().screen();
  Glide(FramingFor(own, other, screen.x / std::max(screen.y, 1.f)), seconds);
  RigCamera& camera = *object->Get<RigCamera>();
  object->transform.SetLocalPosition(m_shown.cameraPosition);
  camera.fieldOfView = m_shown.fieldOfView;
  camera.picturePlace = m_shown.screen;
  m_shakeLeft = std::max(0.f, m_shakeLeft - seconds);
  // with a small field of view, the same turn of the camera moves the picture more
  camera.noiseAmplitude = m_shakeAmplitude * m_shakeLeft / m_shakeSeconds * m_shown.fieldOfView / 45;
}
