#include "tools/sculptures/Solid.h"

#include <algorithm>
#include <cmath>

#include "engine/render/world/ShapeBuilder.h"

namespace {
constexpr float nearEnough = 0.16f;  // farther away, the distance to the bounds is exact enough
constexpr int stepsAPoint = 7;       // how many pieces a tube has between two points of its path

float ValueAt(const std::vector<float>& values, float at) {
  size_t i = std::min(size_t(at), values.size() - 1), next = std::min(i + 1, values.size() - 1);
  return values[i] + (values[next] - values[i]) * Clamp01(at - float(i));
}

/// The nearer of two surfaces, with a soft corner between them.
float Together(float a, float b, float soft) {
  float near = std::max(soft - std::abs(a - b), 0.f) / std::max(soft, 1e-6f);
  return std::min(a, b) - near * near * soft * 0.25f;
}
}  // namespace

void Solid::PrepareTube() {
  int steps = int(path.size() - 1) * stepsAPoint;
  for (int i = 0; i < steps; i++) {
    Piece piece;
    float a = float(i) / stepsAPoint, b = float(i + 1) / stepsAPoint;
    piece.from = OnPath(path, a), piece.to = OnPath(path, b);
    piece.fromRadius = ValueAt(radius, a), piece.toRadius = ValueAt(radius, b);
    Vec3 way = Normalized(piece.to - piece.from), thin = from - (piece.from + piece.to) / 2.f;
    piece.thin = Normalized(thin - way * glm::dot(thin, way));
    for (auto& [end, wide] : {std::pair(piece.from, piece.fromRadius), {piece.to, piece.toRadius}})
      m_bounds.Add(end - wide), m_bounds.Add(end + wide);
    m_pieces.push_back(piece);
  }
}

void Solid::Prepare() {
  m_bounds = {};
  m_pieces.clear();
  if (kind == Kind::Ball || kind == Kind::Box)
    for (int i = 0; i < 8; i++) m_bounds.Add(at + turn * (size / 2.f * Vec3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1)));
  if (kind == Kind::Tube) PrepareTube();
  for (Solid& solid : inside) {
    solid.Prepare();
    if (solid.use == Use::Join) m_bounds.Add(solid.bounds());
  }
  if (kind == Kind::Group) m_bounds.low += at, m_bounds.high += at;
  if (mirrored)
    m_bounds = {Vec3(-m_bounds.high.x, m_bounds.low.y, m_bounds.low.z), Vec3(-m_bounds.low.x, m_bounds.high.y, m_bounds.high.z)};
  m_bounds.low -= grow;
  m_bounds.high += grow;
}

Vec3 Solid::Within(Vec3 place) const {
  if (mirrored) place.x *= -1;
  return kind == Kind::Group ? place - at : place;
}

float Solid::Distance(Vec3 place) const {
  Vec3 out = glm::max(glm::max(m_bounds.low - place, place - m_bounds.high), Vec3(0));
  if (float far = glm::length(out); far > nearEnough) return far;
  return Own(Within(place)) - grow;
}

Vec3 Solid::Slope(Vec3 place, float step) const {
  Vec3 slope;
  for (int axis = 0; axis < 3; axis++) {
    Vec3 aside(0);
    aside[axis] = step;
    slope[axis] = (Distance(place + aside) - Distance(place - aside)) / (2 * step);
  }
  return slope;
}

float Solid::Own(Vec3 place) const {
  switch (kind) {
    case Kind::Ball: {
      Vec3 local = glm::conjugate(turn) * (place - at), half = size / 2.f;
      float a = glm::length(local / half), b = glm::length(local / (half * half));
      return b < 1e-6f ? -std::min({half.x, half.y, half.z}) : a * (a - 1) / b;
    }
    case Kind::Box: {
      Vec3 local = glm::abs(glm::conjugate(turn) * (place - at)) - size / 2.f + round;
      return glm::length(glm::max(local, Vec3(0))) + std::min(std::max({local.x, local.y, local.z}), 0.f) - round;
    }
    case Kind::Tube: return ToTube(place);
    case Kind::Group: break;
  }
  return ToGroup(place);
}

float Solid::ToTube(Vec3 place) const {
  float nearest = 1e9f, end = -1e9f;
  for (const Piece& piece : m_pieces) {
    Vec3 way = piece.to - piece.from, off = place - piece.from;
    float share = glm::dot(off, way) / std::max(glm::dot(way, way), 1e-9f);
    bool isFirst = &piece == &m_pieces.front(), isLast = &piece == &m_pieces.back();
    if (blunt && isFirst) end = std::max(end, -share * glm::length(way));
    if (blunt && isLast) end = std::max(end, (share - 1) * glm::length(way));
    share = std::clamp(share, blunt && isFirst ? -20.f : 0.f, blunt && isLast ? 20.f : 1.f);
    off -= way * share;
    float wide = piece.fromRadius + (piece.toRadius - piece.fromRadius) * Clamp01(share);
    float steep = 0;
    if (flat < 1) {
      float thin = glm::dot(off, piece.thin) / flat;
      off += piece.thin * (thin - thin * flat);
      steep = std::abs(thin) / std::max(glm::length(off), 1e-6f);
    }
    nearest = std::min(nearest, (glm::length(off) - wide) * (1 - steep * (1 - flat)));  // corrected for flat sides
  }
  return blunt ? -Together(-nearest, -end, 0.012f) : nearest;
}

float Solid::ToGroup(Vec3 place) const {
  float distance = 1e3f;
  for (const Solid& solid : inside) {
    float next = solid.Distance(place);
    if (solid.use == Use::Join) distance = Together(distance, next, solid.soft);
    if (solid.use == Use::Cut) distance = -Together(-distance, next, solid.soft);
    if (solid.use == Use::Keep) distance = -Together(-distance, -next, solid.soft);
  }
  return distance;
}

float Solid::Along(Vec3 place) const {
  if (kind != Kind::Tube) return 0;
  place = Within(place);
  float nearest = 1e9f, along = 0;
  for (size_t i = 0; i < m_pieces.size(); i++) {
    Vec3 way = m_pieces[i].to - m_pieces[i].from, off = place - m_pieces[i].from;
    float share = Clamp01(glm::dot(off, way) / std::max(glm::dot(way, way), 1e-9f));
    float distance = glm::length(off - way * share);
    if (distance < nearest) nearest = distance, along = (float(i) + share) / float(m_pieces.size());
  }
  return along;
}

void Solid::Gather(Vec3 place, std::vector<std::pair<const Solid*, float>>& out) const {
  if (use != Use::Join) return;
  if (!bones.empty()) out.emplace_back(this, Distance(place));
  for (const Solid& solid : inside) solid.Gather(Within(place), out);
}
