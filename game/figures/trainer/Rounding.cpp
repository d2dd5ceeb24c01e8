#include "game/figures/trainer/Rounding.h"

#include <algorithm>
#include <utility>

namespace {
constexpr float bent = 0.965f;    // the cosine of 15 degrees; edges with a smaller angle between their normals stay
constexpr float crease = 0.3f;    // the cosine of the angle from which on an edge is meant to be sharp
constexpr float longest = 0.03f;  // units; shorter edges stay

/// The middle of the arc that follows the surface at both corners. If there is none, it is halfway between them.
Vec3 MiddleOfArc(const Mesh::Corner& a, const Mesh::Corner& b) {
  Vec3 middle = (a.place + b.place) / 2.f, half = (b.place - a.place) / 2.f;
  float fromA = -glm::dot(half, a.normal), fromB = glm::dot(half, b.normal);
  bool isArc = fromA * fromB > 0 && glm::dot(a.normal, b.normal) > crease;
  return isArc ? middle + (a.normal * fromA + b.normal * fromB) / 4.f : middle;
}

Mesh::Corner Between(const Mesh::Corner& a, const Mesh::Corner& b) {
  Mesh::Corner middle = a;
  middle.place = MiddleOfArc(a, b);
  middle.normal = glm::normalize(a.normal + b.normal);
  middle.uv = (a.uv + b.uv) / 2.f;
  middle.extra = (a.extra + b.extra) / 2.f;
  for (int i = 0; i < 4; i++) middle.colour[i] = uint8_t((a.colour[i] + b.colour[i] + 1) / 2);
  return middle;
}

class Rounder {
 public:
  explicit Rounder(Mesh& mesh) : m_mesh(mesh) {}

  void Run() {
    m_firstEdges.assign(m_mesh.corners.size(), none);
    std::vector<uint32_t> before = std::move(m_mesh.indices);
    m_mesh.indices.clear();
    m_mesh.indices.reserve(before.size() * 3);
    for (size_t i = 0; i + 2 < before.size(); i += 3) Split(before[i], before[i + 1], before[i + 2]);
  }

 private:
  static constexpr uint32_t none = ~0u;

  /// Whether both corners follow the same bones. Otherwise a new corner between them would change how the joint bends.
  static bool MoveAlike(const Mesh::Corner& a, const Mesh::Corner& b) {
    constexpr int nearly = 40;  // of 255
    for (int i = 0; i < 4; i++)
      if ((a.bones[i] != b.bones[i] && a.weights[i] + b.weights[i] > 0) || std::abs(a.weights[i] - b.weights[i]) > nearly)
        return false;
    return true;
  }

  /// Both triangles at an edge get the same new corner.
  uint32_t MiddleOf(uint32_t a, uint32_t b) {
    const Mesh::Corner &from = m_mesh.corners[a], &to = m_mesh.corners[b];
    if (glm::dot(from.normal, to.normal) > bent || glm::distance(from.place, to.place) < longest || !MoveAlike(from, to))
      return none;
    uint32_t& first = m_firstEdges[std::min(a, b)];
    for (uint32_t edge = first; edge != none; edge = m_edges[edge].next)
      if (m_edges[edge].other == std::max(a, b)) return m_edges[edge].middle;
    uint32_t middle = uint32_t(m_mesh.corners.size());
    m_edges.push_back({std::max(a, b), middle, std::exchange(first, uint32_t(m_edges.size()))});
    m_mesh.corners.push_back(Between(from, to));
    return middle;
  }
  void Add(uint32_t a, uint32_t b, uint32_t c) { m_mesh.indices.insert(m_mesh.indices.end(), {a, b, c}); }

  void Split(uint32_t a, uint32_t b, uint32_t c) {
    uint32_t ab = MiddleOf(a, b), bc = MiddleOf(b, c), ca = MiddleOf(c, a);
    int count = (ab != none) + (bc != none) + (ca != none);
    while (count == 1 ? ab == none : count == 2 && ca != none) {  // so that the edge that differs is the first, or the last one
      std::tie(a, b, c) = std::tuple(b, c, a);
      std::tie(ab, bc, ca) = std::tuple(bc, ca, ab);
    }
    if (count == 0) return Add(a, b, c);
    if (count == 1) return Add(a, ab, c), Add(ab, b, c);
    Add(ab, b, bc);
    if (count == 2) return Add(a, ab, bc), Add(a, bc, c);
    Add(a, ab, ca), Add(ca, bc, c), Add(ab, bc, ca);
  }

  Mesh& m_mesh;
  struct Edge {
    uint32_t other, middle;
    uint32_t next;  // the next edge with the same lower corner
  };
  std::vector<Edge> m_edges;
  std::vector<uint32_t> m_firstEdges;  // for each corner the latest edge of which it is the lower one
};
}  // namespace

void Round(Mesh& mesh) { Rounder(mesh).Run(); }
