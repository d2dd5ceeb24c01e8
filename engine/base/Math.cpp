#include "engine/base/Math.h"

#include <glm/gtc/quaternion.hpp>

Quat FromEuler(Vec3 degrees) {
  Vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, Vec3(0, 1, 0)) * glm::angleAxis(angles.x, Vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, Vec3(0, 0, 1));
}

Vec3 ToEuler(Quat turn) {
  Vec3 forward = turn * Vec3(0, 0, 1), up = turn * Vec3(0, 1, 0), right = turn * Vec3(1, 0, 0);
  float level = glm::length(Vec2(forward.x, forward.z)), x = std::atan2(-forward.y, level);
  if (level < 1e-3f) return glm::degrees(Vec3(x, std::atan2(-right.z, right.x), 0));  // y and z turn about the same axis
  return glm::degrees(Vec3(x, std::atan2(forward.x, forward.z), std::atan2(right.y, up.y)));
}

Quat TurnAbout(Vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), Normalized(axis)); }

Quat LookRotation(Vec3 forward, Vec3 up) {
  Vec3 z = Normalized(forward), x = Normalized(glm::cross(up, z));
  if (z == Vec3(0)) return Quat(1, 0, 0, 0);
  if (x == Vec3(0)) x = Normalized(glm::cross(std::abs(z.y) > 0.5f ? Vec3(0, 0, -z.y) : Vec3(0, 1, 0), z));
  return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

Quat LerpTurn(Quat a, Quat b, float t) {
  if (glm::dot(a, b) < 0) b = -b;
  return glm::normalize(a + (b - a) * Clamp01(t));
}

Colour Lerp(const Colour& a, const Colour& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

bool AlmostEqual(Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; }

namespace {
template <class V> V Direction(V of) {
  float length = glm::length(of);
  return length > 1e-5f ? of / length : V(0);
}
}  // namespace

Vec3 Normalized(Vec3 direction) { return Direction(direction); }
Vec2 Normalized(Vec2 direction) { return Direction(direction); }

float DistanceOnGround(Vec3 a, Vec3 b) { return glm::length(Vec2(a.x - b.x, a.z - b.z)); }

float MoveTowards(float from, float to, float step) {
  return std::abs(to - from) <= step ? to : from + (to > from ? step : to < from ? -step : 0);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float step) {
  float distance = glm::length(to - from);
  return distance == 0 || distance <= step ? to : from + (to - from) / distance * step;
}
