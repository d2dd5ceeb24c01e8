#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/render/world/Mesh.h"

/// The colours of a shape, and the bones that move it.
struct ShapeLook {
  Colour color;
  std::optional<Colour> top;  // the colour at its upper end
  std::vector<int> bones;     // the indices of its bones, from its beginning to its end
  int sides = 12;
  int rings = 8;
  bool smooth = true;
  bool mirrored = false;  // it is made on the other side, where x is negative
};

/// A place on a smooth way through all points. The first point is at 0, the second at 1.
Vec3 OnPath(const std::vector<Vec3>& path, float at);

/// Adds shapes to a mesh.
class ShapeBuilder {
 public:
  ShapeBuilder(Mesh& mesh, ShapeLook look) : m_mesh(mesh), m_look(std::move(look)) {}

  void Ball(Vec3 centre, Vec3 size);
  /// Adds a tube with round ends along a smooth path. `flat` makes it thinner from front to back.
  void Tube(const std::vector<Vec3>& path, const std::vector<float>& radius, float flat);
  void Box(Vec3 centre, Vec3 size, Quat turn);
  /// Adds a round shape with a vertical axis. The profile is a list of radius and height, from below.
  void Lathe(Vec3 place, const std::vector<Vec2>& profile, float flat);

 private:
  using Row = std::vector<Vec3>;
  Row Circle(Vec3 centre, Vec3 right, Vec3 up) const;
  /// Adds a surface between rows of points. Seen from outside, the next row is above, and the next point is to the left.
  void AddRows(const std::vector<Row>& rows);
  void AddSmooth(const std::vector<Row>& rows);
  void AddEdged(const std::vector<Row>& rows);
  uint32_t AddCorner(Vec3 place, Vec3 normal, Vec2 uv);
  void AddTriangle(uint32_t a, uint32_t b, uint32_t c);
  void Finish(size_t first);
  void SetBones(Mesh::Corner& corner) const;

  Mesh& m_mesh;
  ShapeLook m_look;
};
