#include "game/ui/framework/layer/StageFrame.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvases.h"

void StageFrame::OnUpdate(float) {
  if (!shot || !shot->lookAt) return;
  std::array<Vec3, 4> corners = object->rect()->Corners();
  Vec2 low = corners[0], high = corners[2], screen = TheCanvases().screen(), pixels = (high - low) / shows;
  float distance = glm::length(shot->object->transform.position() - shot->lookAt->transform.position());
  float pixelsPerUnit = std::min(pixels.x, pixels.y);
  if (pixelsPerUnit <= 0 || distance <= 0) return;
  shot->picturePlace = (low + high) / 2.f / screen;
  shot->fieldOfView = glm::degrees(2 * std::atan(screen.y / pixelsPerUnit / 2 / distance));
}
