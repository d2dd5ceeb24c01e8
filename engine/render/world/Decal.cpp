#include "engine/render/world/Decal.h"

#include <GLES3/gl3.h>

namespace {
constexpr float above = 0.012f;  // units above the mesh
constexpr float largestPiece = 0.025f;
}  // namespace

std::vector<Decal::Placed> Decal::PlacesOfParts() const {
  std::vector<Placed> places;
  for (const Ref<Object>& part : parts()) {
    Matrix place(1);
    for (const Object* at = part.Get(); at && at != object; at = at->parent()) place = at->transform.LocalMatrix() * place;
    places.push_back({part && part->IsActive(), place});
  }
  return places;
}

void Decal::AddPiece(const Matrix& toOwn, Vec2 origin, Vec2 place, Vec2 size, IVec2 corner) {
  const Sprite& picture = *sprite();
  IVec2 count = IVec2(size / picture.density / largestPiece) + 1;
  uint32_t first = uint32_t(m_mesh.corners.size());
  for (int y = 0; y <= count.y; y++)
    for (int x = 0; x <= count.x; x++) {
      Vec2 share = Vec2(x, y) / Vec2(count), pixel = place + size * share;
      Mesh::Corner& made = m_mesh.corners.emplace_back();
      made.place = Vec3(toOwn * Vec4((pixel - origin) / picture.density, 0, 1));
      made.place.z = ontoAt.z - m_relief->HeightAt(Vec2(ontoAt) + Vec2(-made.place.x, made.place.y)) - above;
      made.uv = (Vec2(corner) + size * share) / Vec2(picture.texture->size());
      made.extra = pixel / picture.size;
    }
  uint32_t row = uint32_t(count.x) + 1;
  for (uint32_t y = 0; y < uint32_t(count.y); y++)
    for (uint32_t x = 0; x < uint32_t(count.x); x++) {
      uint32_t at = first + y * row + x;
      m_mesh.indices.insert(m_mesh.indices.end(), {at, at + row, at + row + 1, at, at + row + 1, at + 1});
    }
}

void Decal::Build() {
  const Sprite& picture = *sprite();
  m_mesh.corners.clear();
  m_mesh.indices.clear();
  if (picture.parts.empty())
    AddPiece(Matrix(1), picture.size * picture.pivot, {picture.trimmed.left, picture.trimmed.bottom}, picture.visible,
             picture.corner);
  for (size_t i = 0; i < m_placed.size(); i++)
    if (const SpritePart& part = picture.parts[i]; m_placed[i].shows && part.size.x > 0)
      AddPiece(m_placed[i].place, part.joint, part.place, part.size, part.corner);
  m_mesh.Changed();
}

void Decal::Draw(const View&) {
  if (!sprite() || !sprite()->texture || !onto) return;
  bool isElsewhere = !m_relief || !(m_laidOn == onto);
  if (isElsewhere) m_relief = Relief::Of(onto), m_laidOn = onto;
  std::vector<Placed> places = PlacesOfParts();
  if (isElsewhere || !(m_built == sprite()) || places != m_placed) {
    m_placed = std::move(places);
    m_built = sprite();
    Build();
  }
  const Material& material = *InUse();
  Properties all = AllValues(material);
  const Shader::Program* program = material.Use({}, &all);
  if (!program || m_mesh.indices.empty()) return;
  Matrix toWorld = object->transform.WorldMatrix();
  glUniformMatrix4fv(program->Place("objectToWorld"), 1, false, &toWorld[0][0]);
  m_mesh.Draw(0);
}
