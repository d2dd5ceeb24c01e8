#include "engine/render/world/Billboard.h"

#include "engine/render/world/Cameras.h"

void Billboard::OnLateUpdate(float) {
  const Camera* camera = TheCameras().main(object);
  if (!camera) return;
  const Transform& view = camera->object->transform;
  Vec3 forward = view.forward() * (inverted ? -1.f : 1.f);
  if (upright) forward = Normalized(Vec3(forward.x, 0, forward.z));
  if (forward != Vec3(0)) object->transform.SetRotation(LookRotation(forward, upright ? Vec3(0, 1, 0) : view.up()));
}

void Sun::OnLateUpdate(float) {
  GlobalProperties().Set("_LightFrom", -object->transform.forward());
  GlobalProperties().Set("_LightColour", color);
  GlobalProperties().Set("_ShadeColour", shade);
  GlobalProperties().Set("_HazeColour", haze);
  Vec3 middle = object->transform.position();
  GlobalProperties().Set("_HazeReach", Vec4(hazeReach.min, hazeReach.max, middle.x, middle.z));
}
