#include "game/ui/framework/stages/StageFrame.h"

#include <algorithm>
#include <cmath>

#include "engine/render/world/Renderer.h"
#include "engine/ui/Canvases.h"

void StageFrame::MakeRoomFor(Object& figure) {
  constexpr float free = 0.06f;  // metres that stay free above and below the figure
  Box box;
  for (Renderer* renderer : figure.AllBelow<Renderer>()) box.Add(renderer->bounds());
  if (box.IsEmpty()) return;
  m_height = std::max(shows.y, box.high.y - figure.transform.position().y + 2 * free);
  Transform& middle = shot->lookAt->transform;
  Vec3 place = middle.localPosition();
  middle.SetLocalPosition({place.x, m_height / 2 - free, place.z});
}

void StageFrame::OnUpdate(float) {
  if (!shot || !shot->lookAt) return;
  std::array<Vec3, 4> corners = object->rect()->Corners();
  Vec2 low = corners[0], high = corners[2], screen = TheCanvases().screen(),
       pixels = (high - low) / Vec2(shows.x, std::max(shows.y, m_height));
  float distance = glm::length(shot->object->transform.position() - shot->lookAt->transform.position());
  float pixelsPerUnit = std::min(pixels.x, pixels.y);
  if (pixelsPerUnit <= 0 || distance <= 0) return;
  shot->picturePlace = (low + high) / 2.f / screen;
  shot->fieldOfView = glm::degrees(2 * std::atan(screen.y / pixelsPerUnit / 2 / distance));
}
