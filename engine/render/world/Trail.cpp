#include "engine/render/world/Trail.h"

#include <algorithm>

#include "engine/render/world/WorldShader.h"

Asset<Material> Trail::StandardMaterial() const { return WorldMaterials::Particle(); }

void Trail::Step(float frameSeconds) {
  float passed = frameSeconds * timeScale;
  if (passed <= 0) return;  // while time stands still, the trail does, too
  for (Point& point : m_points) point.age += passed;
  Vec3 place = object->transform.position();
  if (m_points.empty() || !AlmostEqual(m_points.front().place, place)) m_points.push_front({place, 0});
  while (!m_points.empty() && m_points.back().age > seconds) m_points.pop_back();
}

Box Trail::bounds() const {
  Box box;
  for (const Point& point : m_points) box.Add(point.place);
  if (!box.IsEmpty()) box.low -= width, box.high += width;
  return box;
}

void Trail::AddTo(PicturePrint& print) {
  Renderer::AddTo(print);
  for (const Point& point : m_points) print.Add(point);
}

void Trail::Draw(const View& view) {
  static const PropertyId main = PropertyIdOf("_MainTex");
  if (m_points.size() < 2) return;
  m_corners.clear();
  FlatCorner before[2]{};
  for (size_t i = 0; i < m_points.size(); i++) {
    Vec3 along = m_points[std::max<size_t>(i, 1) - 1].place - m_points[std::min(i + 1, m_points.size() - 1)].place;
    float share = Clamp01(m_points[i].age / seconds), half = width / 2 * (widths.keys.empty() ? 1 : widths.At(share));
    Vec3 side = Normalized(glm::cross(along, m_points[i].place - view.place)) * half;
    uint32_t colour = PackColour(colors.keys.empty() ? Colour() : colors.At(share));
    FlatCorner now[2] = {{m_points[i].place - side, {share, 0}, colour}, {m_points[i].place + side, {share, 1}, colour}};
    if (i > 0) m_corners.insert(m_corners.end(), {before[0], before[1], now[1], now[0]});
    std::copy(now, now + 2, before);
  }
  Properties all = values;
  all.Set(main, sprite && sprite->texture ? sprite->texture : WhiteTexture());
  DrawFlat(m_corners, *InUse(), all, -view.forward);
}
