#include "game/battle/entities/CollisionUtils.h"

#include "engine/base/Log.h"

namespace {
float LengthSquared(Vec3 v) { return glm::dot(v, v); }
}  // namespace

bool CollisionUtils::Sphere_Sphere(Vec3 a, float radiusA, Vec3 b, float radiusB) {
  float reach = radiusA + radiusB;
  return LengthSquared(a - b) <= reach * reach;
}

bool CollisionUtils::AxisAlignedBox_AxisAlignedBox(Vec3 a, Vec3 sizeA, Vec3 b, Vec3 sizeB) {
  Vec3 distance = glm::abs(a - b), reach = (sizeA + sizeB) * 0.5f;
  return distance.x < reach.x && distance.y < reach.y && distance.z < reach.z;
}

Vec3 CollisionUtils::ClosestPointToBox(Vec3 point, Vec3 box, Vec3 size) {
  return glm::clamp(point, box - size * 0.5f, box + size * 0.5f);
}

bool CollisionUtils::Sphere_AxisAlignedBox(Vec3 sphere, float radius, Vec3 box, Vec3 size) {
  return LengthSquared(ClosestPointToBox(sphere, box, size) - sphere) < radius * radius;
}

bool CollisionUtils::AxisAlignedBox_AxisAlignedPlane(Vec3 box, Vec3 size, Vec3 plane, Vec3 normal) {
  for (int axis = 0; axis < 3; axis++) {
    Vec3 direction(0);
    direction[axis] = 1;
    if (LengthSquared(normal - direction) >= 1e-10f) continue;
    float half = size[axis] / 2;
    return box[axis] - half <= plane[axis] && box[axis] + half >= plane[axis];
  }
  LogError(
      "[AxisAlignedBox_AxisAlignedPlane collision] - error: the plane received is not axis aligned! "
      "The collision will return false");
  return false;
}
