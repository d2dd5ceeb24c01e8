#pragma once
// Tests of simple shapes. A box is given by its centre and its extent along x, y and z.
#include "engine/base/Math.h"

namespace CollisionUtils {
/// Also true if they only just touch.
bool Sphere_Sphere(Vec3 a, float radiusA, Vec3 b, float radiusB);
/// False if they only share a face.
bool AxisAlignedBox_AxisAlignedBox(Vec3 a, Vec3 sizeA, Vec3 b, Vec3 sizeB);
Vec3 ClosestPointToBox(Vec3 point, Vec3 box, Vec3 size);
bool Sphere_AxisAlignedBox(Vec3 sphere, float radius, Vec3 box, Vec3 size);
/// The plane goes through this point, and its normal is up, right or forward. A box that only just reaches the plane touches it.
/// One that is wholly beyond it doesn't.
bool AxisAlignedBox_AxisAlignedPlane(Vec3 box, Vec3 size, Vec3 plane, Vec3 normal);
}  // namespace CollisionUtils
