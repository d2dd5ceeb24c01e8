#pragma once
// Vectors and turns: y up, forward +z. Over glm, which stays out of sight as far as possible.
#include <cmath>
#include <glm/ext/matrix_float4x4.hpp>
#include <glm/ext/quaternion_common.hpp>
#include <glm/ext/quaternion_float.hpp>
#include <glm/ext/vector_float2.hpp>
#include <glm/ext/vector_float3.hpp>
#include <glm/ext/vector_float4.hpp>
#include <glm/ext/vector_int2.hpp>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using IVec2 = glm::ivec2;
using Quat = glm::quat;
using Matrix = glm::mat4;

/// Red, green, blue and opacity from 0 to 1.
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Colour&) const = default;
};

/// "24..40" in templates.
struct Range {
  float min = 0, max = 0;
  bool operator==(const Range&) const = default;
};

inline float Clamp01(float value) { return value > 0 ? (value < 1 ? value : 1) : 0; }
/// From `a` at 0 to `b` at 1, and no further; glm::mix goes on beyond.
template <class T> T Lerp(const T& a, const T& b, float t) { return a + (b - a) * Clamp01(t); }
Colour Lerp(const Colour& a, const Colour& b, float t);
/// Not clamped.
inline float Remap(float value, float from1, float to1, float from2, float to2) {
  return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

/// What counts as the same place: closer than 0.00001.
bool AlmostEqual(Vec3 a, Vec3 b);
/// Nothing for what is too short to have a direction (0.00001).
Vec3 Normalized(Vec3 direction);
Vec2 Normalized(Vec2 direction);
/// Seen from above: height doesn't count.
float DistanceOnGround(Vec3 a, Vec3 b);
/// At most `step` nearer; a negative step leads away.
float MoveTowards(float from, float to, float step);
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);

/// Glides to the target without overshooting, in about `seconds`; keep `velocity` from call to call.
template <class T> T SmoothDamp(const T& from, const T& to, T& velocity, float seconds, float delta) {
  float omega = 2 / (seconds > 0.0001f ? seconds : 0.0001f), fading = std::exp(-omega * delta);
  T distance = from - to, drift = (velocity + distance * omega) * delta;
  velocity = (velocity - drift * omega) * fading;
  return to + (distance + drift) * fading;
}

/// Turns in degrees about x, y and z; z is applied first, then x, then y.
Quat FromEuler(Vec3 degrees);
/// The other way, each from −180 to 180.
Vec3 ToEuler(Quat turn);
Quat TurnAbout(Vec3 axis, float degrees);
/// Turns +z to `forward` and +y as near as possible to `up`.
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
/// The short way round, not quite evenly; cheap.
Quat LerpTurn(Quat a, Quat b, float t);
