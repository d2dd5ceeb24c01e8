#pragma once
#include <vector>

#include "engine/render/world/ShapeBuilder.h"

/// Round solids that grow together, cut each other and lie over each other, and the smooth surface that holds the result.
struct Sculpture {
  enum class Kind { Group, Ball, Tube, Box };
  enum class Use { Join, Cut, Keep };

  Kind kind = Kind::Group;
  Use use = Use::Join;
  float soft = 0.02f;  // how wide it flows into what stands before it
  float grow = 0;      // so much thicker
  float shell = 0;     // above 0: hollow, with walls so thick
  bool mirrored = false;
  Vec3 at{0, 0, 0}, size{1, 1, 1};
  Quat turn{1, 0, 0, 0};
  float round = 0.01f;
  std::vector<Vec3> path;
  std::vector<float> radius;
  float flat = 1;  // a tube's thickness towards `from`
  Vec3 from{0, 0, 1e4f};
  bool blunt = false;  // a tube with flat ends, as sleeves have
  bool drawn = true;   // cut: with a line along the edge
  std::vector<int> bones;
  std::vector<Sculpture> inside;

  void Prepare();
  /// From the surface, below 0 inside.
  float Distance(Vec3 place) const;
  Box bounds() const { return m_bounds; }
  /// From the nearest edge that a drawing would have a line on: hems, openings, ends of sleeves.
  float ToEdge(Vec3 place) const;
  /// How far along a tube that place lies, 0 to 1; others 0.
  float Along(Vec3 place) const;
  /// The solids that bones move, with their distances.
  void Gather(Vec3 place, std::vector<std::pair<const Sculpture*, float>>& out) const;

 private:
  struct Piece {
    Vec3 from, to, thin;
    float fromRadius, toRadius;
  };
  float Own(Vec3 place) const;
  Box m_bounds;
  std::vector<Piece> m_pieces;
};

struct SculptureLook {
  Colour color;
  std::optional<Colour> top;
  float cell = 0.014f;  // the size of its triangles
  float line = 1, gloss = 0;
  float edge = 0;  // larger: more of it lies in shade
  int even = 3;
  int area = 0;          // 1 to 4: takes the colour of that name, which its wearer chose
  bool strands = false;  // lines also where its solids meet, fading towards their roots
};

/// `above`: others that lie on it, and get a line around them.
void AddSculpture(Mesh& mesh, const Sculpture& sculpture, const SculptureLook& look,
                  const std::vector<const Sculpture*>& above = {});
