#include "engine/render/canvas/DrawList.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/render/canvas/Atlas.h"
#include "engine/render/canvas/ClipQuad.h"

namespace {
bool IsUpright(const Placing& placing) { return placing[0][1] == 0 && placing[1][0] == 0; }

/// The pictures of letters are made for one size. If they are shown in that size, they are placed on whole pixels.
Placing PlaceLetters(Placing placing, float letterScale) {
  placing[0] /= letterScale;
  placing[1] /= letterScale;
  bool isTheirSize = IsUpright(placing) && std::abs(placing[0][0] - 1) < 0.002f && std::abs(placing[1][1] - 1) < 0.002f;
  if (isTheirSize) return Placing({1, 0}, {0, 1}, glm::round(placing[2]));
  return placing;
}
}  // namespace

Placing PlacingOf(const Matrix& matrix) { return Placing(Vec2(matrix[0]), Vec2(matrix[1]), Vec2(matrix[3])); }

void DrawList::Clear() {
  m_corners.clear();
  m_batches.clear();
  m_clips.clear();
  m_softEdges.clear();
  m_masks.clear();
  m_changed = true;
  m_cornersPrint.reset();
}

void DrawList::AddTo(PicturePrint& print) const {
  if (!m_cornersPrint) m_cornersPrint.emplace().Add(m_corners.data(), m_corners.size() * sizeof(ShapeCorner));
  print.Add(*m_cornersPrint);
  for (const Batch& batch : m_batches) {
    for (uint32_t number : {uint32_t(batch.kind), uint32_t(batch.masks), batch.firstQuad, batch.quadCount}) print.Add(number);
    if (batch.texture) batch.texture->AddTo(print);
    if (batch.material) batch.material->AddTo(print);
  }
}

void DrawList::Append(const Shape& shape, const Placing& placing, float opacity) {
  Placing place = shape.letterScale > 0 ? PlaceLetters(placing, shape.letterScale) : placing;
  bool sharp = shape.sharpEdges && shape.letterScale == 0 && IsUpright(placing);
  size_t first = m_corners.size();
  m_corners.insert(m_corners.end(), shape.corners.begin(), shape.corners.end());
  for (size_t i = first; i < m_corners.size(); i++) {
    ShapeCorner& corner = m_corners[i];
    corner.place = place * Vec3(corner.place, 1);
    if (sharp) corner.place = glm::floor(corner.place + 0.5f);
    if (opacity < 1) corner.colour.a = uint8_t(float(corner.colour.a) * opacity + 0.5f);
  }
  if (!m_clips.empty()) {
    ClipNewest(first);
    for (const SoftEdge& edge : m_softEdges) FadeNewest(first, edge);
  }
  m_changed = true;
  m_cornersPrint.reset();
}

void DrawList::ClipNewest(size_t firstCorner) {
  const Clip& clip = m_clips.back();
  auto isInside = [&](const ShapeCorner& corner) {
    return corner.place.x >= clip.low.x && corner.place.y >= clip.low.y && corner.place.x <= clip.high.x &&
           corner.place.y <= clip.high.y;
  };
  if (std::all_of(m_corners.begin() + ptrdiff_t(firstCorner), m_corners.end(), isInside)) return;
  static std::vector<ShapeCorner> whole;  // static only to keep its memory, as lists that scroll need it in every frame
  whole.assign(m_corners.begin() + ptrdiff_t(firstCorner), m_corners.end());
  m_corners.resize(firstCorner);
  for (size_t i = 0; i < whole.size(); i += 4) ClipQuad(&whole[i], clip.low, clip.high, m_corners);
}

void DrawList::FadeNewest(size_t firstCorner, const SoftEdge& edge) {
  auto share = [&](const ShapeCorner& corner) { return (corner.place[edge.axis] - edge.gone) / (edge.full - edge.gone); };
  if (std::all_of(m_corners.begin() + ptrdiff_t(firstCorner), m_corners.end(), [&](auto& each) { return share(each) >= 1; }))
    return;
  static std::vector<ShapeCorner> whole;  // static only to keep its memory
  whole.assign(m_corners.begin() + ptrdiff_t(firstCorner), m_corners.end());
  m_corners.resize(firstCorner);
  constexpr float far = std::numeric_limits<float>::max();
  bool isLow = edge.gone < edge.full;
  for (size_t i = 0; i < whole.size(); i += 4)
    for (bool fades : {true, false}) {
      Vec2 low(-far), high(far);
      (fades == isLow ? high : low)[edge.axis] = edge.full;
      size_t part = m_corners.size();
      ClipQuad(&whole[i], low, high, m_corners);
      for (; fades && part < m_corners.size(); part++)
        m_corners[part].colour.a = uint8_t(float(m_corners[part].colour.a) * std::clamp(share(m_corners[part]), 0.f, 1.f) + 0.5f);
    }
}

void DrawList::AddBatch(Batch batch) {
  Batch* last = m_batches.empty() ? nullptr : &m_batches.back();
  bool joins = last && batch.kind == Batch::Kind::Picture && last->kind == Batch::Kind::Picture && last->masks == batch.masks &&
               last->texture == batch.texture && last->material == batch.material;
  if (joins)
    last->quadCount += batch.quadCount;
  else
    m_batches.push_back(std::move(batch));
}

void DrawList::Add(const Shape& shape, const Placing& placing, float opacity, const Asset<Material>& material) {
  if (opacity <= 0) return;
  uint32_t first = QuadCount();
  Append(shape, placing, opacity);
  if (QuadCount() > first)
    AddBatch({Batch::Kind::Picture, uint8_t(m_masks.size()), first, QuadCount() - first, shape.texture, material});
}

void DrawList::PushClip(const Area& area, const Placing& placing, Vec4 soft) {
  constexpr float far = std::numeric_limits<float>::max();
  Clip clip = m_clips.empty() ? Clip{Vec2(-far), Vec2(far), false, 0} : m_clips.back();
  clip.isMask = !IsUpright(placing);
  if (clip.isMask) {
    Shape shape;
    Vec2 white = Atlas::Get().White().low;
    shape.AddQuad({area.x, area.y}, {area.right(), area.top()}, white, white, Atlas::Get().White().page, {});
    PushMask(shape, placing);
  } else {
    Vec2 a = placing * Vec3(area.x, area.y, 1), b = placing * Vec3(area.right(), area.top(), 1);
    clip.low = glm::max(clip.low, glm::floor(glm::min(a, b) + 0.5f));
    clip.high = glm::min(clip.high, glm::floor(glm::max(a, b) + 0.5f));
    Vec2 scale(std::abs(placing[0][0]), std::abs(placing[1][1]));
    if (soft.x > 0) m_softEdges.push_back({0, clip.low.x, clip.low.x + soft.x * scale.x});
    if (soft.z > 0) m_softEdges.push_back({0, clip.high.x, clip.high.x - soft.z * scale.x});
    if (soft.w > 0) m_softEdges.push_back({1, clip.low.y, clip.low.y + soft.w * scale.y});
    if (soft.y > 0) m_softEdges.push_back({1, clip.high.y, clip.high.y - soft.y * scale.y});
  }
  clip.softEdges = m_softEdges.size();
  m_clips.push_back(clip);
}

void DrawList::PopClip() {
  bool wasMask = m_clips.back().isMask;
  m_clips.pop_back();
  m_softEdges.resize(m_clips.empty() ? 0 : m_clips.back().softEdges);
  if (wasMask) PopMask();
}

void DrawList::PushMask(const Shape& shape, const Placing& placing) {
  Batch batch{Batch::Kind::RaiseMask, uint8_t(m_masks.size()), QuadCount(), 0, shape.texture, {}};
  Append(shape, placing, 1);
  batch.quadCount = QuadCount() - batch.firstQuad;
  AddBatch(batch);
  batch.kind = Batch::Kind::LowerMask;
  m_masks.push_back(std::move(batch));
}

void DrawList::PopMask() {
  AddBatch(std::move(m_masks.back()));
  m_masks.pop_back();
}
