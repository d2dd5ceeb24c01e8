#include "engine/ui/LightEffects.h"

#include <cmath>
#include <utility>

#include "engine/objects/Object.h"

void MovingShine::OnCreate() {
  if (every <= 0) m_time = duration;
}

void MovingShine::OnUpdate(float seconds) {
  m_time += seconds;
  if (every > 0) m_time = std::fmod(m_time, std::max(every, duration));
  bool runs = m_time < duration;
  if (std::exchange(m_runs, runs) || runs) MarkChanged();
}

void MovingShine::Modify(Shape& shape) {
  if (!m_runs) return;
  constexpr float lean = 0.35f;  // how far the band's upper end is to the right, for each unit of its height
  Area area = object->rect()->Local();
  float unit = shape.letterScale > 0 ? shape.letterScale : 1;  // the corners of letters are in pixels, all others in units
  float start = area.x - width, way = area.width + area.height * lean + 2 * width;
  float middle = start + way * m_time / duration;
  for (ShapeCorner& corner : shape.corners) {
    Vec2 place = corner.place / unit;
    corner.extra = {corner.extra.x + 2, (place.x + (place.y - area.y) * lean - middle) / (width / 2)};
  }
}

void HueTurn::SetDegrees(float degrees) {
  if (degrees != std::exchange(m_degrees, degrees)) MarkChanged();
}

void HueTurn::Modify(Shape& shape) {
  if (m_degrees == 0) return;
  for (ShapeCorner& corner : shape.corners) corner.extra = {corner.extra.x + 4, glm::radians(m_degrees)};
}
