#pragma once
// Vectors and rotations. y points up and z forward. Use these rather than glm's own.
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

/// A range of numbers. Templates write it as "24..40".
struct Range {
  float min = 0, max = 0;
  bool operator==(const Range&) const = default;
};

inline float Clamp01(float value) { return value > 0 ? (value < 1 ? value : 1) : 0; }
/// Blends from `a`, if t is 0 or less, to `b`, if t is 1 or more. glm::mix would go on beyond them.
template <class T> T Lerp(const T& a, const T& b, float t) { return a + (b - a) * Clamp01(t); }
Colour Lerp(const Colour& a, const Colour& b, float t);
/// Finds the place of `value` between from1 and to1, and gives what lies there between from2 and to2. It goes on beyond both.
inline float Remap(float value, float from1, float to1, float from2, float to2) {
  return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

/// Whether two points are less than 0.00001 apart.
bool AlmostEqual(Vec3 a, Vec3 b);
/// The direction with a length of 1. 0,0,0 for a vector that is shorter than 0.00001.
Vec3 Normalized(Vec3 direction);
Vec2 Normalized(Vec2 direction);
/// The distance as it is seen from above, without the difference in height.
float DistanceOnGround(Vec3 a, Vec3 b);
/// Goes by `step` from `from` towards `to`, but not beyond. A negative step leads away.
float MoveTowards(float from, float to, float step);
Vec3 MoveTowards(Vec3 from, Vec3 to, float step);

/// Moves smoothly to the target, in about `seconds` and never beyond. Call it in each frame, with the same `velocity`.
template <class T> T SmoothDamp(const T& from, const T& to, T& velocity, float seconds, float delta) {
  float omega = 2 / (seconds > 0.0001f ? seconds : 0.0001f), fading = std::exp(-omega * delta);
  T distance = from - to, drift = (velocity + distance * omega) * delta;
  velocity = (velocity - drift * omega) * fading;
  return to + (distance + drift) * fading;
}

/// A rotation by these degrees around z, then around x, then around y.
Quat FromEuler(Vec3 degrees);
/// The degrees of a rotation, each from −180 to 180.
Vec3 ToEuler(Quat turn);
Quat TurnAbout(Vec3 axis, float degrees);
/// The rotation that lets z point to `forward`, and y as near as possible to `up`.
Quat LookRotation(Vec3 forward, Vec3 up = {0, 1, 0});
/// Blends two rotations, fast and by the shortest way, but not at an even speed.
Quat LerpTurn(Quat a, Quat b, float t);
