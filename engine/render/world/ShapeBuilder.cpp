#include "engine/render/world/ShapeBuilder.h"

#include <algorithm>

namespace {
constexpr float pi = 3.14159265f;

float Along(const std::vector<float>& values, float at) {
  size_t i = std::min(size_t(at), values.size() - 1), next = std::min(i + 1, values.size() - 1);
  float t = Clamp01(at - float(i));
  return values[i] + (values[next] - values[i]) * t * t * (3 - 2 * t);
}
}  // namespace

Vec3 OnPath(const std::vector<Vec3>& path, float at) {
  int last = int(path.size()) - 1, i = std::clamp(int(at), 0, std::max(last - 1, 0));
  auto point = [&](int index) { return path[size_t(std::clamp(index, 0, last))]; };
  float t = at - float(i);
  Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
  return b + (c - a + (2.f * a - 5.f * b + 4.f * c - d + (3.f * (b - c) + d - a) * t) * t) * (t / 2);
}

ShapeBuilder::Row ShapeBuilder::Circle(Vec3 centre, Vec3 right, Vec3 up) const {
  Row row;
  for (int side = 0; side <= m_look.sides; side++) {
    float angle = 2 * pi * float(side % m_look.sides) / float(m_look.sides);
    row.push_back(centre + right * std::cos(angle) + up * std::sin(angle));
  }
  return row;
}

void ShapeBuilder::Ball(Vec3 centre, Vec3 size) {
  std::vector<Row> rows;
  for (int ring = 0; ring <= m_look.rings; ring++) {
    float angle = pi * float(ring) / float(m_look.rings), wide = ring % m_look.rings ? std::sin(angle) / 2 : 0;
    rows.push_back(Circle(centre - Vec3(0, std::cos(angle) * size.y / 2, 0), {size.x * wide, 0, 0}, {0, 0, size.z * wide}));
  }
  AddRows(rows);
}

void ShapeBuilder::Tube(const std::vector<Vec3>& path, const std::vector<float>& radius, float flat) {
  std::vector<Row> rows;
  float length = float(path.size() - 1);
  auto add = [&](float at, float beyond, float share) {
    Vec3 way = Normalized(OnPath(path, std::min(at + 0.01f, length)) - OnPath(path, std::max(at - 0.01f, 0.f)));
    Vec3 right = Normalized(glm::cross(way, std::abs(way.z) > 0.9f ? Vec3(0, 1, 0) : Vec3(0, 0, 1)));
    float wide = Along(radius, at);
    rows.push_back(
        Circle(OnPath(path, at) + way * beyond * wide, right * wide * share, glm::cross(right, way) * wide * share * flat));
  };
  constexpr int cap = 3;
  for (int i = 0; i < cap; i++) add(0, -std::cos(pi / 2 * float(i) / cap), std::sin(pi / 2 * float(i) / cap));
  for (int ring = 0; ring <= m_look.rings; ring++) add(length * float(ring) / float(m_look.rings), 0, 1);
  for (int i = cap - 1; i >= 0; i--) add(length, std::cos(pi / 2 * float(i) / cap), std::sin(pi / 2 * float(i) / cap));
  AddRows(rows);
}

void ShapeBuilder::Lathe(Vec3 place, const std::vector<Vec2>& profile, float flat) {
  std::vector<Row> rows;
  for (Vec2 point : profile) rows.push_back(Circle(place + Vec3(0, point.y, 0), {point.x, 0, 0}, {0, 0, point.x * flat}));
  AddRows(rows);
}

void ShapeBuilder::Box(Vec3 centre, Vec3 size, Quat turn) {
  size_t first = m_mesh.corners.size();
  for (int face = 0; face < 6; face++) {
    int axis = face / 2;
    Vec3 normal(0), right(0), up(0);
    normal[axis] = face % 2 ? 1 : -1;
    up[axis == 1 ? 2 : 1] = 1;
    right = glm::cross(up, normal);
    uint32_t corners[4];
    for (int i = 0; i < 4; i++) {
      Vec2 at(i == 1 || i == 2, i >= 2);
      Vec3 place = (normal + right * (at.x * 2 - 1) + up * (at.y * 2 - 1)) / 2.f * size;
      corners[i] = AddCorner(centre + turn * place, turn * normal, at);
    }
    AddTriangle(corners[0], corners[1], corners[2]);
    AddTriangle(corners[0], corners[2], corners[3]);
  }
  Finish(first);
}

void ShapeBuilder::AddRows(const std::vector<Row>& rows) {
  size_t first = m_mesh.corners.size();
  m_look.smooth ? AddSmooth(rows) : AddEdged(rows);
  Finish(first);
}

/// The normal of the surface at this corner. If a ring is only a point, it comes from the neighbours.
static Vec3 FacingOf(const std::vector<std::vector<Vec3>>& rows, size_t row, size_t column) {
  size_t sides = rows[0].size() - 1, before = (column + sides - 1) % sides, after = (column + 1) % sides;
  const auto& below = rows[row ? row - 1 : 0];
  const auto& above = rows[std::min(row + 1, rows.size() - 1)];
  Vec3 facing = glm::cross(above[column % sides] - below[column % sides], rows[row][after] - rows[row][before]);
  if (glm::length(facing) > 1e-9f) return Normalized(facing * 1e6f);
  Vec3 up = above[0] + above[sides / 2] - below[0] - below[sides / 2];
  return Normalized(row == 0 ? -up : up);
}

void ShapeBuilder::AddSmooth(const std::vector<Row>& rows) {
  uint32_t begin = uint32_t(m_mesh.corners.size()), across = uint32_t(rows[0].size());
  for (size_t row = 0; row < rows.size(); row++)
    for (size_t column = 0; column < across; column++)
      AddCorner(rows[row][column], FacingOf(rows, row, column),
                {float(column) / float(across - 1), float(row) / float(rows.size() - 1)});
  for (uint32_t row = 0; row + 1 < rows.size(); row++)
    for (uint32_t column = 0; column + 1 < across; column++) {
      uint32_t a = begin + row * across + column, b = a + 1, c = b + across, d = a + across;
      AddTriangle(a, b, c);
      AddTriangle(a, c, d);
    }
}

void ShapeBuilder::AddEdged(const std::vector<Row>& rows) {
  for (size_t row = 0; row + 1 < rows.size(); row++)
    for (size_t column = 0; column + 1 < rows[row].size(); column++) {
      Vec3 places[] = {rows[row][column], rows[row][column + 1], rows[row + 1][column + 1], rows[row + 1][column]};
      Vec3 normal = Normalized(glm::cross(places[2] - places[0], places[1] - places[3]) * 1e6f);
      uint32_t corners[4];
      for (int i = 0; i < 4; i++) corners[i] = AddCorner(places[i], normal, {i == 1 || i == 2, i >= 2});
      AddTriangle(corners[0], corners[1], corners[2]);
      AddTriangle(corners[0], corners[2], corners[3]);
    }
}

uint32_t ShapeBuilder::AddCorner(Vec3 place, Vec3 normal, Vec2 uv) {
  m_mesh.corners.push_back({.place = place, .normal = normal, .uv = uv});
  return uint32_t(m_mesh.corners.size() - 1);
}

/// Adds a triangle. Its front is on the side to which the corners' normals point.
void ShapeBuilder::AddTriangle(uint32_t a, uint32_t b, uint32_t c) {
  const auto& corners = m_mesh.corners;
  Vec3 front = glm::cross(corners[b].place - corners[a].place, corners[c].place - corners[a].place);
  if (glm::length(front) < 1e-12f) return;
  if (glm::dot(front, corners[a].normal + corners[b].normal + corners[c].normal) < 0) std::swap(b, c);
  if (m_look.mirrored) std::swap(b, c);
  m_mesh.indices.insert(m_mesh.indices.end(), {a, b, c});
}

void ShapeBuilder::Finish(size_t first) {
  float low = 1e9f, high = -1e9f;
  for (size_t i = first; i < m_mesh.corners.size(); i++) {
    Mesh::Corner& corner = m_mesh.corners[i];
    if (m_look.mirrored) corner.place.x *= -1, corner.normal.x *= -1;
    low = std::min(low, corner.place.y);
    high = std::max(high, corner.place.y);
  }
  for (size_t i = first; i < m_mesh.corners.size(); i++) {
    Mesh::Corner& corner = m_mesh.corners[i];
    Colour colour =
        m_look.top ? Lerp(m_look.color, *m_look.top, (corner.place.y - low) / std::max(high - low, 1e-5f)) : m_look.color;
    for (int channel = 0; channel < 4; channel++) corner.colour[channel] = uint8_t((&colour.r)[channel] * 255 + 0.5f);
    SetBones(corner);
  }
}

/// Each bone moves the part between its joint and the next one. At the joints two bones share it.
void ShapeBuilder::SetBones(Mesh::Corner& corner) const {
  const std::vector<int>& bones = m_look.bones;
  if (bones.empty()) return;
  corner.bones[0] = corner.bones[1] = uint8_t(bones[0]);
  for (size_t i = 1; i < bones.size(); i++) {
    Vec3 before = m_mesh.bones[size_t(bones[i - 1])].place, joint = m_mesh.bones[size_t(bones[i])].place;
    float length = std::max(glm::length(joint - before), 1e-4f);
    float beyond = glm::dot(corner.place - joint, (joint - before) / length) / length;  // in lengths of the bone
    float share = Clamp01(beyond / 0.5f + 0.5f);
    if (share <= 0) return;
    corner.bones[0] = uint8_t(bones[i - 1]);
    corner.bones[1] = uint8_t(bones[i]);
    corner.weights[1] = uint8_t(share * 255);
    corner.weights[0] = uint8_t(255 - corner.weights[1]);
  }
}
