#include "engine/render/world/Sculpture.h"

#include <algorithm>
#include <array>
#include <cmath>

using IVec3 = glm::ivec3;

namespace {
Vec3 OnTubePath(const std::vector<Vec3>& path, float at) {
  int last = int(path.size()) - 1, i = std::clamp(int(at), 0, std::max(last - 1, 0));
  auto point = [&](int index) { return path[size_t(std::clamp(index, 0, last))]; };
  float t = at - float(i);
  Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
  return b + (c - a + (2.f * a - 5.f * b + 4.f * c - d + (3.f * (b - c) + d - a) * t) * t) * (t / 2);
}

float TubeRadius(const std::vector<float>& values, float at) {
  size_t i = std::min(size_t(at), values.size() - 1), next = std::min(i + 1, values.size() - 1);
  return values[i] + (values[next] - values[i]) * Clamp01(at - float(i));
}

float Together(float a, float b, float soft) {
  float near = std::max(soft - std::abs(a - b), 0.f) / std::max(soft, 1e-6f);
  return std::min(a, b) - near * near * soft * 0.25f;
}
}  // namespace

void Sculpture::Prepare() {
  m_bounds = {};
  m_pieces.clear();
  if (kind == Kind::Ball || kind == Kind::Box) {
    Vec3 half = size / 2.f;
    for (int i = 0; i < 8; i++) {
      Vec3 corner(i & 1 ? half.x : -half.x, i & 2 ? half.y : -half.y, i & 4 ? half.z : -half.z);
      m_bounds.Add(at + turn * corner);
    }
  }
  if (kind == Kind::Tube) {
    int steps = int(path.size() - 1) * 7;
    for (int i = 0; i < steps; i++) {
      Piece piece;
      float a = float(i) / 7, b = float(i + 1) / 7;
      piece.from = OnTubePath(path, a), piece.to = OnTubePath(path, b);
      piece.fromRadius = TubeRadius(radius, a), piece.toRadius = TubeRadius(radius, b);
      Vec3 way = Normalized(piece.to - piece.from), thin = from - (piece.from + piece.to) / 2.f;
      piece.thin = Normalized(thin - way * glm::dot(thin, way));
      m_bounds.Add(piece.from - piece.fromRadius), m_bounds.Add(piece.from + piece.fromRadius);
      m_bounds.Add(piece.to - piece.toRadius), m_bounds.Add(piece.to + piece.toRadius);
      m_pieces.push_back(piece);
    }
  }
  if (mirrored) {
    float low = -m_bounds.high.x;
    m_bounds.high.x = -m_bounds.low.x;
    m_bounds.low.x = low;
  }
  for (Sculpture& solid : inside) {
    solid.Prepare();
    if (solid.use == Use::Join) m_bounds.Add(solid.bounds());
  }
  if (kind == Kind::Group) m_bounds.low += at, m_bounds.high += at;
  m_bounds.low -= grow;
  m_bounds.high += grow;
}

float Sculpture::Distance(Vec3 place) const {
  // far away the box says enough
  Vec3 out = glm::max(glm::max(m_bounds.low - place, place - m_bounds.high), Vec3(0));
  float far = glm::length(out);
  if (far > 0.16f) return far;
  if (mirrored) place.x *= -1;
  float distance = Own(place) - grow;
  return shell > 0 ? std::abs(distance) - shell : distance;
}

float Sculpture::Own(Vec3 place) const {
  if (kind == Kind::Ball) {
    Vec3 local = glm::conjugate(turn) * (place - at), half = size / 2.f;
    float a = glm::length(local / half), b = glm::length(local / (half * half));
    return b < 1e-6f ? -std::min({half.x, half.y, half.z}) : a * (a - 1) / b;
  }
  if (kind == Kind::Box) {
    Vec3 local = glm::abs(glm::conjugate(turn) * (place - at)) - size / 2.f + round;
    return glm::length(glm::max(local, Vec3(0))) + std::min(std::max({local.x, local.y, local.z}), 0.f) - round;
  }
  if (kind == Kind::Tube) {
    float nearest = 1e9f, end = -1e9f;
    for (const Piece& piece : m_pieces) {
      Vec3 way = piece.to - piece.from, off = place - piece.from;
      float share = glm::dot(off, way) / std::max(glm::dot(way, way), 1e-9f);
      bool isFirst = &piece == &m_pieces.front(), isLast = &piece == &m_pieces.back();
      if (blunt && isFirst) end = std::max(end, -share * glm::length(way));
      if (blunt && isLast) end = std::max(end, (share - 1) * glm::length(way));
      share = std::clamp(share, blunt && isFirst ? -20.f : 0.f, blunt && isLast ? 20.f : 1.f);
      off -= way * share;
      share = Clamp01(share);
      float wide = piece.fromRadius + (piece.toRadius - piece.fromRadius) * share;
      if (flat < 1) {
        float thin = glm::dot(off, piece.thin);
        off += piece.thin * (thin / flat - thin);
        float length = glm::length(off);
        float steep = length > 1e-6f ? std::abs(thin / flat) / length : 0;  // keeps it near a true distance
        nearest = std::min(nearest, (length - wide) * (1 - steep * (1 - flat)));
      } else {
        nearest = std::min(nearest, glm::length(off) - wide);
      }
    }
    return blunt ? -Together(-nearest, -end, 0.012f) : nearest;
  }
  float distance = 1e3f;
  place -= at;
  for (const Sculpture& solid : inside) {
    float next = solid.Distance(place);
    if (solid.use == Use::Join) distance = Together(distance, next, solid.soft);
    if (solid.use == Use::Cut) distance = -Together(-distance, next, solid.soft);
    if (solid.use == Use::Keep) distance = -Together(-distance, -next, solid.soft);
  }
  return distance;
}

float Sculpture::ToEdge(Vec3 place) const {
  if (mirrored) place.x *= -1;
  float nearest = 1;
  if (kind == Kind::Tube && blunt) {
    const Piece& last = m_pieces.back();
    Vec3 out = Normalized(last.to - last.from);
    if (std::abs(Distance(mirrored ? place * Vec3(-1, 1, 1) : place)) < 0.012f)
      nearest = std::max(0.f, glm::dot(last.to - place, out));
  }
  if (kind == Kind::Group) place -= at;
  for (const Sculpture& solid : inside) {
    if (solid.use == Use::Join) nearest = std::min(nearest, solid.ToEdge(place));
    if (solid.use != Use::Join && solid.drawn) nearest = std::min(nearest, std::abs(solid.Distance(place)));
  }
  return nearest;
}

float Sculpture::Along(Vec3 place) const {
  if (kind != Kind::Tube) return 0;
  if (mirrored) place.x *= -1;
  float nearest = 1e9f, along = 0;
  for (size_t i = 0; i < m_pieces.size(); i++) {
    const Piece& piece = m_pieces[i];
    Vec3 way = piece.to - piece.from;
    float share = Clamp01(glm::dot(place - piece.from, way) / std::max(glm::dot(way, way), 1e-9f));
    float distance = glm::length(place - piece.from - way * share);
    if (distance < nearest) nearest = distance, along = (float(i) + share) / float(m_pieces.size());
  }
  return along;
}

void Sculpture::Gather(Vec3 place, std::vector<std::pair<const Sculpture*, float>>& out) const {
  if (use != Use::Join) return;
  if (!bones.empty()) out.emplace_back(this, Distance(place));
  Vec3 within = mirrored ? place * Vec3(-1, 1, 1) : place;
  if (kind == Kind::Group) within -= at;
  for (const Sculpture& solid : inside) solid.Gather(within, out);
}

namespace {
void SetBones(const Mesh& mesh, const Sculpture& sculpture, Mesh::Corner& corner) {
  std::vector<std::pair<const Sculpture*, float>> solids;
  sculpture.Gather(corner.place, solids);
  if (solids.empty()) return;
  float nearest = 1e9f;
  for (auto& [solid, distance] : solids) nearest = std::min(nearest, distance);
  std::array<float, 64> shares{};
  for (auto& [solid, distance] : solids) {
    float weight = std::exp(-(distance - nearest) / 0.012f);
    const std::vector<int>& bones = solid->bones;
    int first = bones[0], second = bones[0];
    float share = 0;
    for (size_t i = 1; i < bones.size(); i++) {
      Vec3 before = mesh.bones[size_t(bones[i - 1])].place, joint = mesh.bones[size_t(bones[i])].place;
      float length = std::max(glm::length(joint - before), 1e-4f);
      float beyond = glm::dot(corner.place - joint, (joint - before) / length);
      float now = Clamp01(beyond / 0.1f + 0.5f);
      if (now <= 0) break;
      first = bones[i - 1], second = bones[i], share = now * now * (3 - 2 * now);
    }
    shares[size_t(first)] += weight * (1 - share);
    shares[size_t(second)] += weight * share;
  }
  std::array<int, 64> order;
  for (int i = 0; i < 64; i++) order[size_t(i)] = i;
  std::partial_sort(order.begin(), order.begin() + 4, order.end(),
                    [&](int a, int b) { return shares[size_t(a)] > shares[size_t(b)]; });
  float sum = 0;
  for (int i = 0; i < 4; i++) sum += shares[size_t(order[size_t(i)])];
  int left = 255;
  for (int i = 3; i >= 0; i--) {
    int share = i ? int(shares[size_t(order[size_t(i)])] / sum * 255) : left;
    left -= share;
    corner.bones[i] = uint8_t(order[size_t(i)]);
    corner.weights[i] = uint8_t(share);
  }
}
}  // namespace

namespace {
/// Where two solids meet, as between strands of hair.
float ToStrand(const Sculpture& sculpture, Vec3 place, Vec3 normal) {
  std::vector<std::pair<const Sculpture*, float>> solids;
  sculpture.Gather(place, solids);
  if (solids.size() < 2) return 1;
  std::partial_sort(solids.begin(), solids.begin() + 2, solids.end(), [](auto& a, auto& b) { return a.second < b.second; });
  const Sculpture &near = *solids[0].first, &next = *solids[1].first;
  auto apart = [&](Vec3 at) { return next.Distance(at) - near.Distance(at); };
  constexpr float step = 0.002f;
  Vec3 slope = Vec3(apart(place + Vec3(step, 0, 0)) - apart(place - Vec3(step, 0, 0)),
                    apart(place + Vec3(0, step, 0)) - apart(place - Vec3(0, step, 0)),
                    apart(place + Vec3(0, 0, step)) - apart(place - Vec3(0, 0, step))) /
               (2 * step);
  slope -= normal * glm::dot(slope, normal);
  float strong = Clamp01((std::max(near.Along(place), next.Along(place)) - 0.4f) / 0.15f);
  return (solids[1].second - solids[0].second) / std::max(glm::length(slope), 0.02f) - 0.0015f + (1 - strong) * 0.012f;
}
}  // namespace

/// A net over the cells that the surface crosses, each corner then moved right onto it.
void AddSculpture(Mesh& mesh, const Sculpture& sculpture, const SculptureLook& look, const std::vector<const Sculpture*>& above) {
  const float cell = look.cell;
  Vec3 low = sculpture.bounds().low - cell * 2.5f;
  IVec3 count = IVec3((sculpture.bounds().high - low) / cell) + 4;
  auto index = [&](int x, int y, int z) { return size_t((z * count.y + y) * count.x + x); };
  std::vector<float> values(size_t(count.x) * size_t(count.y) * size_t(count.z));
  constexpr int block = 5;
  for (int z = 0; z < count.z; z += block)
    for (int y = 0; y < count.y; y += block)
      for (int x = 0; x < count.x; x += block) {
        float middle = sculpture.Distance(low + Vec3(x + 2, y + 2, z + 2) * cell);
        bool isFar = std::abs(middle) > cell * 7;
        for (int c = z; c < std::min(z + block, count.z); c++)
          for (int b = y; b < std::min(y + block, count.y); b++)
            for (int a = x; a < std::min(x + block, count.x); a++)
              values[index(a, b, c)] = isFar ? middle : sculpture.Distance(low + Vec3(a, b, c) * cell);
      }
  auto slope = [&](Vec3 at, float step) {
    return Vec3(sculpture.Distance(at + Vec3(step, 0, 0)) - sculpture.Distance(at - Vec3(step, 0, 0)),
                sculpture.Distance(at + Vec3(0, step, 0)) - sculpture.Distance(at - Vec3(0, step, 0)),
                sculpture.Distance(at + Vec3(0, 0, step)) - sculpture.Distance(at - Vec3(0, 0, step))) /
           (2 * step);
  };
  std::vector<int> corners(values.size(), -1);
  size_t first = mesh.corners.size();
  float bottom = 1e9f, top = -1e9f;
  for (int z = 0; z + 1 < count.z; z++)
    for (int y = 0; y + 1 < count.y; y++)
      for (int x = 0; x + 1 < count.x; x++) {
        Vec3 sum(0);
        int crossings = 0;
        auto edge = [&](IVec3 from, IVec3 to) {
          float a = values[index(x + from.x, y + from.y, z + from.z)], b = values[index(x + to.x, y + to.y, z + to.z)];
          if ((a < 0) == (b < 0)) return;
          sum += Vec3(from) + Vec3(to - from) * (a / (a - b));
          crossings++;
        };
        for (int i = 0; i < 4; i++) {
          edge({0, i & 1, i >> 1}, {1, i & 1, i >> 1});
          edge({i & 1, 0, i >> 1}, {i & 1, 1, i >> 1});
          edge({i & 1, i >> 1, 0}, {i & 1, i >> 1, 1});
        }
        if (!crossings) continue;
        Vec3 place = low + (Vec3(x, y, z) + sum / float(crossings)) * cell;
        for (int pass = 0; pass < 2; pass++) {
          Vec3 up = slope(place, cell * 0.2f);
          float steep = glm::dot(up, up);
          Vec3 move = steep > 0.05f ? up * (sculpture.Distance(place) / steep) : Vec3(0);
          if (glm::length(move) < cell * 0.8f) place -= move;
        }
        Mesh::Corner corner;
        corner.place = place;
        corner.normal = Normalized(slope(place, cell * 0.45f));
        corner.extra = {look.line - 1, look.gloss + float(look.area) * 2};
        float ink = look.line > 0 ? sculpture.ToEdge(place) : 1;
        for (const Sculpture* other : above) {
          float distance = std::max(other->Distance(place), 0.f);
          if (distance >= ink || distance > 0.06f) continue;
          // along this surface to where the other one comes out of it: far, where both run side by side
          Vec3 away(other->Distance(place + Vec3(0.002f, 0, 0)) - other->Distance(place - Vec3(0.002f, 0, 0)),
                    other->Distance(place + Vec3(0, 0.002f, 0)) - other->Distance(place - Vec3(0, 0.002f, 0)),
                    other->Distance(place + Vec3(0, 0, 0.002f)) - other->Distance(place - Vec3(0, 0, 0.002f)));
          Vec3 beside = away / 0.004f;
          beside -= corner.normal * glm::dot(beside, corner.normal);
          ink = std::min(ink, (distance + 0.0004f) / std::max(glm::length(beside), 0.02f));
        }
        if (look.strands) ink = std::min(ink, ToStrand(sculpture, place, corner.normal));
        corner.uv = {look.edge, std::min(ink, 0.06f)};
        SetBones(mesh, sculpture, corner);
        corners[index(x, y, z)] = int(mesh.corners.size());
        mesh.corners.push_back(corner);
        bottom = std::min(bottom, place.y), top = std::max(top, place.y);
      }
  for (size_t i = first; i < mesh.corners.size(); i++) {
    Colour colour =
        look.top ? Lerp(look.color, *look.top, (mesh.corners[i].place.y - bottom) / std::max(top - bottom, 1e-5f)) : look.color;
    for (int channel = 0; channel < 4; channel++) mesh.corners[i].colour[channel] = uint8_t((&colour.r)[channel] * 255 + 0.5f);
  }
  auto triangle = [&](int a, int b, int c) {
    if (a < 0 || b < 0 || c < 0) return;
    auto& all = mesh.corners;
    Vec3 front = glm::cross(all[size_t(b)].place - all[size_t(a)].place, all[size_t(c)].place - all[size_t(a)].place);
    if (glm::dot(front, all[size_t(a)].normal + all[size_t(b)].normal + all[size_t(c)].normal) < 0) std::swap(b, c);
    mesh.indices.insert(mesh.indices.end(), {uint32_t(a), uint32_t(b), uint32_t(c)});
  };
  auto quad = [&](int a, int b, int c, int d) { triangle(a, b, c), triangle(a, c, d); };
  size_t firstIndex = mesh.indices.size();
  for (int z = 1; z + 1 < count.z; z++)
    for (int y = 1; y + 1 < count.y; y++)
      for (int x = 1; x + 1 < count.x; x++) {
        bool in = values[index(x, y, z)] < 0;
        auto at = [&](int a, int b, int c) { return corners[index(a, b, c)]; };
        if (in != (values[index(x + 1, y, z)] < 0)) quad(at(x, y - 1, z - 1), at(x, y, z - 1), at(x, y, z), at(x, y - 1, z));
        if (in != (values[index(x, y + 1, z)] < 0)) quad(at(x - 1, y, z - 1), at(x, y, z - 1), at(x, y, z), at(x - 1, y, z));
        if (in != (values[index(x, y, z + 1)] < 0)) quad(at(x - 1, y - 1, z), at(x, y - 1, z), at(x, y, z), at(x - 1, y, z));
      }
  // two sharp tones show every dent, so what corners face is evened out
  for (int pass = 0; pass < look.even; pass++) {
    std::vector<Vec3> sums(mesh.corners.size() - first, Vec3(0));
    for (size_t i = firstIndex; i < mesh.indices.size(); i += 3)
      for (size_t a = 0; a < 3; a++)
        for (size_t b = 0; b < 3; b++) sums[mesh.indices[i + a] - first] += mesh.corners[mesh.indices[i + b]].normal;
    for (size_t i = 0; i < sums.size(); i++) mesh.corners[first + i].normal = Normalized(sums[i]);
  }
}
