#include "tools/sculptures/Simplify.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <queue>

namespace {
// A corner's place, normal, line, bones and division are one point in a space with so many dimensions. There, a distance of
// `tolerance` is the largest difference that can't be seen.
constexpr size_t sides = 11;
using Point = std::array<float, sides>;
constexpr float tolerance = 0.0028f;
// An eye hardly sees whether a small part of a large surface is exact: errors on less than this count less.
constexpr double smallestArea = 0.04, smallestShare = 0.06;
constexpr float placeWeight = 1.6f, normalWeight = 0.0125f, lineWeight = 2.0f, boneWeight = 0.06f, divisionWeight = 0.05f;

Point PointOf(const Mesh::Corner& corner, const std::vector<Mesh::Bone>& bones) {
  Vec3 held(0);
  for (size_t i = 0; i < 4 && !bones.empty(); i++)
    held += bones[corner.bones[i]].place * (float(corner.weights[i]) / 255 * boneWeight);
  Vec3 place = corner.place * placeWeight, normal = corner.normal * normalWeight;
  float line = corner.uv.y * lineWeight, division = std::floor(corner.extra.y / 16) * divisionWeight;
  return {place.x, place.y, place.z, normal.x, normal.y, normal.z, line, held.x, held.y, held.z, division};
}

float Dot(const Point& a, const Point& b) {
  float sum = 0;
  for (size_t i = 0; i < sides; i++) sum += a[i] * b[i];
  return sum;
}
Point Plus(const Point& a, const Point& b, float times) {
  Point sum;
  for (size_t i = 0; i < sides; i++) sum[i] = a[i] + b[i] * times;
  return sum;
}

/// The squared distances from some triangles' planes, each counted by its size; see Garland and Heckbert, "Simplifying surfaces
/// with color and texture using quadric error metrics".
struct Planes {
  std::array<double, sides*(sides + 1) / 2> squares{};
  std::array<double, sides> linear{};
  double constant = 0, size = 0;

  void AddTriangle(const Point& a, const Point& b, const Point& c) {
    Point along = Plus(b, a, -1), across = Plus(c, a, -1);
    float length = std::sqrt(Dot(along, along));
    if (length < 1e-9f) return;
    for (float& side : along) side /= length;
    across = Plus(across, along, -Dot(across, along));
    float height = std::sqrt(Dot(across, across));
    if (height < 1e-9f) return;
    for (float& side : across) side /= height;
    double area = length * height / 2, onAlong = Dot(a, along), onAcross = Dot(a, across);
    size_t next = 0;
    for (size_t i = 0; i < sides; i++) {
      for (size_t j = i; j < sides; j++)
        squares[next++] += area * ((i == j) - double(along[i]) * along[j] - double(across[i]) * across[j]);
      linear[i] += area * (onAlong * along[i] + onAcross * across[i] - a[i]);
    }
    constant += area * (Dot(a, a) - onAlong * onAlong - onAcross * onAcross);
    size += area;
  }
  void Add(const Planes& other) {
    for (size_t i = 0; i < squares.size(); i++) squares[i] += other.squares[i];
    for (size_t i = 0; i < sides; i++) linear[i] += other.linear[i];
    constant += other.constant, size += other.size;
  }
  /// The mean squared distance of a point from the planes. If these are smaller than `smallest`, it counts less.
  double Distance(const Point& at, double smallest) const {
    double sum = constant;
    size_t next = 0;
    for (size_t i = 0; i < sides; i++) {
      sum += 2 * linear[i] * at[i] + squares[next++] * at[i] * at[i];
      for (size_t j = i + 1; j < sides; j++) sum += 2 * squares[next++] * at[i] * at[j];
    }
    return std::sqrt(std::max(sum, 0.0) / std::max({size, smallest, 1e-12}));
  }
};

class Simplifier {
 public:
  Simplifier(Mesh& surface, const std::vector<Mesh::Bone>& bones, float loose)
      : m_surface(surface),
        m_tolerance(tolerance * loose),
        m_triangles(surface.corners.size()),
        m_planes(surface.corners.size()),
        m_age(surface.corners.size()) {
    for (const Mesh::Corner& corner : surface.corners) m_points.push_back(PointOf(corner, bones));
    double area = 0;
    for (uint32_t first = 0; first < surface.indices.size(); first += 3) {
      Planes planes;
      planes.AddTriangle(m_points[At(first)], m_points[At(first + 1)], m_points[At(first + 2)]);
      area += planes.size;
      for (uint32_t i = first; i < first + 3; i++) m_triangles[At(i)].push_back(first), m_planes[At(i)].Add(planes);
    }
    m_smallest = std::min(smallestArea, area * smallestShare);
  }

  void Run() {
    for (uint32_t corner = 0; corner < m_points.size(); corner++) Consider(corner);
    while (!m_moves.empty()) {
      Move move = m_moves.top();
      m_moves.pop();
      if (move.age == m_age[move.from] + m_age[move.to] && MayMove(move.from, move.to)) Carry(move.from, move.to);
    }
    Pack();
  }

 private:
  struct Move {
    double distance;
    uint32_t from, to, age;
    bool operator<(const Move& other) const { return distance > other.distance; }
  };

  uint32_t& At(uint32_t index) { return m_surface.indices[index]; }

  std::vector<uint32_t> Neighbours(uint32_t corner) {
    std::vector<uint32_t> all;
    for (uint32_t first : m_triangles[corner])
      for (uint32_t i = first; i < first + 3; i++)
        if (At(i) != corner) all.push_back(At(i));
    std::ranges::sort(all);
    all.erase(std::unique(all.begin(), all.end()), all.end());
    return all;
  }

  /// Adds the moves of this corner to its neighbours, and of them to it.
  void Consider(uint32_t corner) {
    for (uint32_t other : Neighbours(corner))
      for (auto [from, to] : {std::pair(corner, other), {other, corner}}) {
        Planes both = m_planes[from];
        both.Add(m_planes[to]);
        double distance = both.Distance(m_points[to], m_smallest);
        if (distance < m_tolerance) m_moves.push({distance, from, to, m_age[from] + m_age[to]});
      }
  }

  /// Whether the surface gets no hole from this move, and no triangle turns over.
  bool MayMove(uint32_t from, uint32_t to) {
    std::vector<uint32_t> mine = Neighbours(from), theirs = Neighbours(to), shared;
    std::ranges::set_intersection(mine, theirs, std::back_inserter(shared));
    if (shared.size() != 2) return false;
    for (uint32_t first : m_triangles[from]) {
      Vec3 before[3], after[3];
      bool vanishes = false;
      for (uint32_t i = 0; i < 3; i++) {
        uint32_t corner = At(first + i);
        vanishes |= corner == to;
        before[i] = m_surface.corners[corner].place;
        after[i] = corner == from ? m_surface.corners[to].place : before[i];
      }
      if (vanishes) continue;
      Vec3 old = Normalized(glm::cross((before[1] - before[0]) * 1e3f, (before[2] - before[0]) * 1e3f));
      Vec3 now = Normalized(glm::cross((after[1] - after[0]) * 1e3f, (after[2] - after[0]) * 1e3f));
      if (glm::dot(old, now) < 0.35f) return false;
    }
    return true;
  }

  void Carry(uint32_t from, uint32_t to) {
    for (uint32_t first : m_triangles[from]) {
      bool vanishes = At(first) == to || At(first + 1) == to || At(first + 2) == to;
      for (uint32_t i = first; i < first + 3; i++) {
        if (vanishes && At(i) != from) std::erase(m_triangles[At(i)], first);
        if (!vanishes && At(i) == from) At(i) = to, m_triangles[to].push_back(first);
      }
      if (vanishes) At(first) = At(first + 1) = At(first + 2) = from;  // a triangle without an area counts as removed
    }
    m_triangles[from].clear();
    m_planes[to].Add(m_planes[from]);
    m_age[from]++, m_age[to]++;
    Consider(to);
  }

  void Pack() {
    std::vector<int> places(m_points.size(), -1);
    std::vector<Mesh::Corner> corners;
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < m_surface.indices.size(); i++) {
      uint32_t first = i - i % 3;
      if (At(first) == At(first + 1)) continue;
      int& place = places[At(i)];
      if (place < 0) place = int(corners.size()), corners.push_back(m_surface.corners[At(i)]);
      indices.push_back(uint32_t(place));
    }
    m_surface.corners = std::move(corners);
    m_surface.indices = std::move(indices);
  }

  Mesh& m_surface;
  double m_tolerance, m_smallest;
  std::vector<Point> m_points;
  std::vector<std::vector<uint32_t>> m_triangles;  // the triangles of each corner, each given by its first index
  std::vector<Planes> m_planes;
  std::vector<uint32_t> m_age;  // counts each corner's changes, so that moves planned before are ignored
  std::priority_queue<Move> m_moves;
};
}  // namespace

void Simplify(Mesh& surface, const std::vector<Mesh::Bone>& bones, float loose) { Simplifier(surface, bones, loose).Run(); }
