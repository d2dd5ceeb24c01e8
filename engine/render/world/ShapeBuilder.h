#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/render/world/Mesh.h"

/// How a shape of a mesh looks and moves.
struct ShapeLook {
  Colour color;
  std::optional<Colour> top;  // the colour at its upper end
  std::vector<int> bones;     // in their order along the shape
  int sides = 12;
  int rings = 8;
  bool smooth = true;
  bool mirrored = false;  // on the other side of x = 0
};

/// The place on a smooth way through all points; the first lies at 0, the next at 1.
Vec3 OnPath(const std::vector<Vec3>& path, float at);

/// Adds shapes to a mesh.
class ShapeBuilder {
 public:
  ShapeBuilder(Mesh& mesh, ShapeLook look) : m_mesh(mesh), m_look(std::move(look)) {}

  void Ball(Vec3 centre, Vec3 size);
  /// Round and with round ends, along a smooth path; `flat` makes it thinner from front to back.
  void Tube(const std::vector<Vec3>& path, const std::vector<float>& radius, float flat);
  void Box(Vec3 centre, Vec3 size, Quat turn);
  /// Turned about the vertical axis; radius and height, from below.
  void Lathe(Vec3 place, const std::vector<Vec2>& profile, float flat);

 private:
  using Row = std::vector<Vec3>;
  Row Circle(Vec3 centre, Vec3 right, Vec3 up) const;
  /// Rows of points, seen from outside the next row lies above and the next point to the left; the last one closes it.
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
