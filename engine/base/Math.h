#pragma once
// Vectors and turns: y up, forward +z. Over glm, which stays out of sight as far as possible.
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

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

/// Turns in degrees about x, y and z; z is applied first, then x, then y.
Quat FromEuler(Vec3 degrees);
