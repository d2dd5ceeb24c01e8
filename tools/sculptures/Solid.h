#pragma once
#include <utility>
#include <vector>

#include "engine/base/Math.h"
#include "engine/render/world/Box.h"

/// A round solid, or a group of them that grow together, cut each other and keep each other within bounds. Known by how far any
/// place is from its surface.
struct Solid {
  enum class Kind { Group, Ball, Tube, Box };
  enum class Use { Join, Cut, Keep };

  Kind kind = Kind::Group;
  Use use = Use::Join;
  float soft = 0.02f;  // how wide it flows into what stands before it
  float grow = 0;      // so much thicker
  bool mirrored = false;
  Vec3 at{0, 0, 0}, size{1, 1, 1};
  Quat turn{1, 0, 0, 0};
  float round = 0.01f;  // a box's edges
  std::vector<Vec3> path;
  std::vector<float> radius;
  float flat = 1;  // a tube's thickness towards `from`
  Vec3 from{0, 0, 1e4f};
  bool blunt = false;      // a tube with flat ends, as sleeves have
  std::vector<int> bones;  // in their order along it
  std::vector<Solid> inside;

  /// After the above has been set.
  void Prepare();
  /// Below 0 inside. Far away it is only roughly right.
  float Distance(Vec3 place) const;
  Vec3 Slope(Vec3 place, float step) const;
  Box bounds() const { return m_bounds; }
  /// How far along a tube that place lies, 0 to 1; others 0.
  float Along(Vec3 place) const;
  /// The solids that bones move, each with its distance.
  void Gather(Vec3 place, std::vector<std::pair<const Solid*, float>>& out) const;

 private:
  struct Piece {
    Vec3 from, to, thin;
    float fromRadius, toRadius;
  };
  void PrepareTube();
  float Own(Vec3 place) const;
  float ToTube(Vec3 place) const;
  float ToGroup(Vec3 place) const;
  /// In the space of what is inside.
  Vec3 Within(Vec3 place) const;

  Box m_bounds;
  std::vector<Piece> m_pieces;
};
