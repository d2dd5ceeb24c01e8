#pragma once
#include <utility>
#include <vector>

#include "engine/base/Math.h"
#include "engine/render/world/Box.h"

/// A round solid, or a group of them that grow together, cut each other or limit each other. It can say how far any place is from
/// its surface.
struct Solid {
  enum class Kind { Group, Ball, Tube, Box };
  enum class Use { Join, Cut, Keep };

  Kind kind = Kind::Group;
  Use use = Use::Join;
  float soft = 0.02f;  // units over which it blends into the solids before it
  float grow = 0;      // units by which it is thicker
  bool mirrored = false;
  Vec3 at{0, 0, 0}, size{1, 1, 1};
  Quat turn{1, 0, 0, 0};
  float round = 0.01f;  // how round a box's edges are
  std::vector<Vec3> path;
  std::vector<float> radius;
  float flat = 1;  // how thick a tube is in the direction of `from`; 1 is round
  Vec3 from{0, 0, 1e4f};
  bool blunt = false;      // whether a tube has flat ends, like a sleeve
  std::vector<int> bones;  // in their order along the solid
  std::vector<Solid> inside;

  /// Must be called when the members above have been set.
  void Prepare();
  /// Negative inside. Far away from the surface it is only roughly right.
  float Distance(Vec3 place) const;
  Vec3 Slope(Vec3 place, float step) const;
  Box bounds() const { return m_bounds; }
  /// How far along a tube this place is, from 0 to 1. For other solids it is 0.
  float Along(Vec3 place) const;
  /// Adds all solids that belong to bones, each with its distance.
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
  /// The same place in the space of the solids inside.
  Vec3 Within(Vec3 place) const;

  Box m_bounds;
  std::vector<Piece> m_pieces;
};
