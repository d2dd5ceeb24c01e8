#include "engine/render/world/DetailLevels.h"

#include <algorithm>

#include "engine/render/world/Renderer.h"

void DetailLevels::Show(int level) {
  m_level = std::min(level, int(levels.size()) - 1);
  for (size_t i = 0; i < levels.size(); i++)
    if (levels[i]) levels[i]->SetActive(int(i) == m_level);
}

void DetailLevels::Force(int level) {
  m_forced = level;
  if (level >= 0) Show(level);
}

void DetailLevels::Choose(const View& view, float fieldOfView) {
  if (m_forced >= 0 || levels.empty()) return;
  Box box;
  for (Renderer* renderer : object->AllBelow<Renderer>()) box.Add(renderer->bounds());
  float distance = std::max(0.01f, view.DistanceTo(box.IsEmpty() ? object->transform.position() : box.centre()));
  float share = box.size().y / (2 * distance * std::tan(glm::radians(fieldOfView) / 2));
  int level = 0;
  while (level < int(heights.size()) && share < heights[size_t(level)]) level++;
  if (level != m_level) Show(level);
}
