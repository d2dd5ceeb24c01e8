#include "engine/base/Math.h"

Quat FromEuler(Vec3 degrees) {
  Vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, Vec3(0, 1, 0)) * glm::angleAxis(angles.x, Vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, Vec3(0, 0, 1));
}
