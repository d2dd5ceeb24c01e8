#include "tools/sculptures/Surface.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "tools/sculptures/Joints.h"
#include "tools/sculptures/Simplify.h"

namespace {
using IVec3 = glm::ivec3;
constexpr float farthestStrand = 0.016f;  // units; no line between strands is wider

/// Makes a corner in each cell that the surface crosses, moves it onto the surface, and connects it with those of the next cells.
class SurfaceNet {
 public:
  SurfaceNet(Mesh& mesh, const Form& form)
      : m_mesh(mesh), m_form(form), m_solid(form.solid), m_look(form.look), m_cell(form.look.cell) {
    m_low = m_solid.bounds().low - m_cell * 2.5f;
    m_count = IVec3((m_solid.bounds().high - m_low) / m_cell) + 4;
  }

  void Make() {
    Measure();
    m_corners.assign(m_values.size(), -1);
    ForEachCell(0, [&](IVec3 cell) { AddCorner(cell); });
    ForEachCell(1, [&](IVec3 cell) { AddTriangles(cell); });
    for (int pass = 0; pass < m_look.even; pass++) EvenNormals();
    Finish();
  }

 private:
  size_t Index(IVec3 cell) const { return size_t((cell.z * m_count.y + cell.y) * m_count.x + cell.x); }
  float Value(IVec3 cell) const { return m_values[Index(cell)]; }

  template <class F> void ForEachCell(int first, F&& visit) const {
    for (int z = first; z + 1 < m_count.z; z++)
      for (int y = first; y + 1 < m_count.y; y++)
        for (int x = first; x + 1 < m_count.x; x++) visit(IVec3(x, y, z));
  }

  /// Measures the distance from the surface in each cell. For a block of cells that is far away, one measure is enough.
  void Measure() {
    m_values.resize(size_t(m_count.x) * size_t(m_count.y) * size_t(m_count.z));
    constexpr int block = 5;
    for (int z = 0; z < m_count.z; z += block)
      for (int y = 0; y < m_count.y; y += block)
        for (int x = 0; x < m_count.x; x += block) MeasureBlock({x, y, z}, glm::min(IVec3(x, y, z) + block, m_count));
  }
  void MeasureBlock(IVec3 from, IVec3 to) {
    float middle = m_solid.Distance(m_low + Vec3(from + 2) * m_cell);
    bool isFar = std::abs(middle) > m_cell * 7;
    for (int z = from.z; z < to.z; z++)
      for (int y = from.y; y < to.y; y++)
        for (int x = from.x; x < to.x; x++)
          m_values[Index({x, y, z})] = isFar ? middle : m_solid.Distance(m_low + Vec3(x, y, z) * m_cell);
  }

  /// Places the corner where the planes meet that touch the surface at the cell's edges. This keeps sharp edges sharp.
  void AddCorner(IVec3 cell) {
    std::vector<Vec3> places;
    auto edge = [&](IVec3 from, IVec3 to) {
      float a = Value(cell + from), b = Value(cell + to);
      if ((a < 0) != (b < 0)) places.push_back(m_low + (Vec3(cell + from) + Vec3(to - from) * (a / (a - b))) * m_cell);
    };
    for (int i = 0; i < 4; i++) {
      edge({0, i & 1, i >> 1}, {1, i & 1, i >> 1});
      edge({i & 1, 0, i >> 1}, {i & 1, 1, i >> 1});
      edge({i & 1, i >> 1, 0}, {i & 1, i >> 1, 1});
    }
    if (places.empty()) return;
    Vec3 middle = std::accumulate(places.begin(), places.end(), Vec3(0)) / float(places.size()), away(0);
    glm::mat3 planes(0.1f);  // keeps the corner near the middle if the planes are nearly the same
    for (Vec3 place : places) {
      Vec3 up = Normalized(m_solid.Slope(place, m_cell * 0.05f));
      planes += glm::outerProduct(up, up);
      away += up * (glm::dot(up, place - middle) - m_solid.Distance(place));
    }
    Vec3 low = m_low + Vec3(cell) * m_cell;
    Mesh::Corner corner;
    corner.place = OnSurface(glm::clamp(middle + glm::inverse(planes) * away, low, low + m_cell));
    corner.normal = Normalized(m_solid.Slope(corner.place, m_cell * 0.45f));
    corner.uv = {m_look.edge, m_look.strands ? std::min(ToStrand(corner), farthestStrand) : farthestStrand};
    corner.extra = {m_look.line ? 0 : -1, m_look.gloss + float(m_look.area) * 2 + float(Division(corner.place)) * 16};
    SetBones(m_mesh, m_solid, corner);
    m_corners[Index(cell)] = int(m_new.corners.size());
    m_new.corners.push_back(corner);
  }

  Vec3 OnSurface(Vec3 place) const {
    for (int pass = 0; pass < 2; pass++) {
      Vec3 up = m_solid.Slope(place, m_cell * 0.2f);
      float steep = glm::dot(up, up);
      Vec3 move = steep > 0.05f ? up * (m_solid.Distance(place) / steep) : Vec3(0);
      if (glm::length(move) < m_cell * 0.8f) place -= move;
    }
    return place;
  }

  int Division(Vec3 place) const {
    int division = m_look.division;
    for (auto& [within, number] : m_form.divisions)
      if (within.Distance(place) < 0) division = number;
    return division;
  }

  /// The distance to the line where two solids meet, such as two strands of hair.
  float ToStrand(const Mesh::Corner& corner) const {
    std::vector<std::pair<const Solid*, float>> solids;
    m_solid.Gather(corner.place, solids);
    if (solids.size() < 2) return 1;
    std::partial_sort(solids.begin(), solids.begin() + 2, solids.end(), [](auto& a, auto& b) { return a.second < b.second; });
    const Solid &near = *solids[0].first, &next = *solids[1].first;
    Vec3 slope = next.Slope(corner.place, 0.002f) - near.Slope(corner.place, 0.002f);
    slope -= corner.normal * glm::dot(slope, corner.normal);
    float strong = Clamp01((std::max(near.Along(corner.place), next.Along(corner.place)) - 0.3f) / 0.15f);
    return (solids[1].second - solids[0].second) / std::max(glm::length(slope), 0.02f) - 0.003f + (1 - strong) * 0.014f;
  }

  void AddTriangles(IVec3 cell) {
    bool inside = Value(cell) < 0;
    for (int axis = 0; axis < 3; axis++) {
      IVec3 next(0), a(0), b(0);
      next[axis] = 1, a[(axis + 1) % 3] = 1, b[(axis + 2) % 3] = 1;
      if (inside == (Value(cell + next) < 0)) continue;
      int corners[] = {m_corners[Index(cell - a - b)], m_corners[Index(cell - b)], m_corners[Index(cell)],
                       m_corners[Index(cell - a)]};
      AddTriangle(corners[0], corners[1], corners[2]);
      AddTriangle(corners[0], corners[2], corners[3]);
    }
  }
  void AddTriangle(int a, int b, int c) {
    if (a < 0 || b < 0 || c < 0) return;
    const std::vector<Mesh::Corner>& all = m_new.corners;
    Vec3 front = glm::cross(all[size_t(b)].place - all[size_t(a)].place, all[size_t(c)].place - all[size_t(a)].place);
    if (glm::dot(front, all[size_t(a)].normal + all[size_t(b)].normal + all[size_t(c)].normal) < 0) std::swap(b, c);
    m_new.indices.insert(m_new.indices.end(), {uint32_t(a), uint32_t(b), uint32_t(c)});
  }

  /// Smooths the normals. The shader draws only light and shade with a sharp border, which would show every dent.
  void EvenNormals() {
    std::vector<Vec3> sums(m_new.corners.size(), Vec3(0));
    for (size_t i = 0; i < m_new.indices.size(); i += 3)
      for (size_t a = 0; a < 3; a++)
        for (size_t b = 0; b < 3; b++) sums[m_new.indices[i + a]] += m_new.corners[m_new.indices[i + b]].normal;
    for (size_t i = 0; i < sums.size(); i++) m_new.corners[i].normal = Normalized(sums[i]);
  }

  void Finish() {
    Simplify(m_new, m_mesh.bones, m_look.loose);
    float bottom = 1e9f, top = -1e9f;
    for (const Mesh::Corner& corner : m_new.corners)
      bottom = std::min(bottom, corner.place.y), top = std::max(top, corner.place.y);
    for (Mesh::Corner& corner : m_new.corners) {
      Colour colour = m_look.color;
      if (m_look.top) colour = Lerp(colour, *m_look.top, (corner.place.y - bottom) / std::max(top - bottom, 1e-5f));
      for (int channel = 0; channel < 3; channel++) corner.colour[channel] = uint8_t((&colour.r)[channel] * 255 + 0.5f);
      corner.colour[3] = uint8_t(m_look.mark % 128 + m_look.strands * 128);
    }
    uint32_t first = uint32_t(m_mesh.corners.size());
    m_mesh.corners.insert(m_mesh.corners.end(), m_new.corners.begin(), m_new.corners.end());
    for (uint32_t index : m_new.indices) m_mesh.indices.push_back(first + index);
  }

  Mesh& m_mesh;
  const Form& m_form;
  const Solid& m_solid;
  const SurfaceLook& m_look;
  float m_cell;
  Vec3 m_low;
  IVec3 m_count;
  std::vector<float> m_values;
  std::vector<int> m_corners;
  Mesh m_new;
};
}  // namespace

void AddSurface(Mesh& mesh, const Form& form) { SurfaceNet(mesh, form).Make(); }
