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
  static const PropertyId lightFrom = PropertyIdOf("_LightFrom"), lightColour = PropertyIdOf("_LightColour"),
                          shadeColour = PropertyIdOf("_ShadeColour"), hazeColour = PropertyIdOf("_HazeColour"),
                          reach = PropertyIdOf("_HazeReach");
  GlobalProperties().Set(lightFrom, -object->transform.forward());
  GlobalProperties().Set(lightColour, color);
  GlobalProperties().Set(shadeColour, shade);
  GlobalProperties().Set(hazeColour, haze);
  Vec3 middle = object->transform.position();
  GlobalProperties().Set(reach, Vec4(hazeReach.min, hazeReach.max, middle.x, middle.z));
}
