#include "engine/render/world/Ray.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/render/world/WorldShader.h"

Asset<Material> Ray::StandardMaterial() const { return WorldMaterials::Particle(); }

Box Ray::bounds() const {
  Box box;
  if (!end) return box;
  box.Add(object->transform.position());
  box.Add(end->transform.position());
  box.low -= width + swing;
  box.high += width + swing;
  return box;
}

void Ray::Follow(size_t index, const View& view) {
  Vec3 from = object->transform.position(), way = (end->transform.position() - from) * reach;
  float far = glm::length(way), turn = 6.2831853f * float(index) / float(colors.size());
  int count = std::clamp(int(far / length * (jumps > 0 ? 2 : 10)), 2, 120);
  Random random(uint64_t(m_time * jumps) * 7 + index + 1);
  std::vector<Point>& points = m_strands[index];
  points.clear();
  for (int i = 0; i <= count; i++) {
    float share = float(i) / float(count), wave = (share * far - m_time * speed) / length * 6.2831853f + turn;
    float open = std::min({1.f, share * 6, (1 - share) * 6});  // at both ends the strands meet
    Vec3 place = from + way * share, side = Normalized(glm::cross(way, place - view.place));
    float off = jumps > 0 ? (i % 2 ? 1.f : -1.f) * random.Float(0.3f, 1) : std::sin(wave);
    points.push_back(
        {place + side * off * swing * open, side, width / 2 * (1 + swell * std::sin(wave * 0.7f)) * (0.4f + 0.6f * open)});
  }
}

void Ray::AddBand(const std::vector<Point>& strand, float share, float more, const Colour& colour) {
  uint32_t packed = PackColour(colour);
  for (size_t i = 1; i < strand.size(); i++) {
    const Point &a = strand[i - 1], &b = strand[i];
    Vec3 left = a.side * (a.half * share + more), right = b.side * (b.half * share + more);
    m_corners.push_back({a.place - left, {0, 0}, packed});
    m_corners.push_back({a.place + left, {0, 1}, packed});
    m_corners.push_back({b.place + right, {1, 1}, packed});
    m_corners.push_back({b.place - right, {1, 0}, packed});
  }
}

void Ray::AddTo(PicturePrint& print) {
  Renderer::AddTo(print);
  print.Add(m_time);  // the waves move with the time
  print.Add(reach);
  print.Add(bounds());
}

void Ray::Draw(const View& view) {
  static const PropertyId main = PropertyIdOf("_MainTex");
  if (!end || reach <= 0) return;
  m_corners.clear();
  m_strands.resize(colors.size());
  for (size_t i = 0; i < colors.size(); i++) Follow(i, view);
  for (auto& strand : m_strands) AddBand(strand, 1, edge, line);
  for (size_t i = 0; i < colors.size(); i++) {
    AddBand(m_strands[i], 1, 0, colors[i]);
    AddBand(m_strands[i], 0.4f, 0, Lerp(colors[i], Colour(), 0.65f));
  }
  Properties all = values;
  all.Set(main, WhiteTexture());
  DrawFlat(m_corners, *InUse(), all, -view.forward);
}
