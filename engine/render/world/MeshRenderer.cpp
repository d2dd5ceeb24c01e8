#include "engine/render/world/MeshRenderer.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "engine/objects/World.h"
#include "engine/render/world/EvenLines.h"
#include "engine/render/world/WorldShader.h"

Box MeshRenderer::bounds() const { return mesh ? mesh->bounds().In(object->transform.WorldMatrix()) : Box(); }

Asset<Material> ShapeRenderer::StandardMaterial() const { return WorldMaterials::Solid(); }

void ShapeRenderer::DrawParts(const Mesh& mesh, const char* defines, const std::function<void(const Shader::Program&)>& place) {
  static const PropertyId lineWidth = PropertyIdOf("_LineWidth");
  auto draw = [&](const Material& material, size_t part, const std::string& with) {
    const Shader::Program* program = material.Use(with, &values);
    if (!program) return;
    place(*program);
    mesh.Draw(part);
  };
  for (size_t part = 0; part < mesh.partCount(); part++) {
    const Material& material = *InUse(part);
    draw(material, part, EvenLines::isMarking ? defines + std::string(" MARKS") : defines);
    const PropertyValue* own = values.Find(lineWidth);
    if (!material.shader()->Find(lineWidth) || (own ? *own : material.Get("_LineWidth")).number.x <= 0) continue;
    glCullFace(GL_FRONT);
    draw(material, part, defines + std::string(" OUTLINE"));
    glCullFace(GL_BACK);
  }
}

void MeshRenderer::Draw(const View&) {
  if (!mesh) return;
  Matrix toWorld = object->transform.WorldMatrix();
  DrawParts(*mesh, "", [&](const Shader::Program& program) {
    glUniformMatrix4fv(program.Place("objectToWorld"), 1, false, &toWorld[0][0]);
  });
}

void MeshRenderer::AddTo(PicturePrint& print) {
  if (!mesh) return;
  ShapeRenderer::AddTo(print);
  mesh->AddTo(print);
  print.Add(object->transform.WorldMatrix());
}

void SkinnedMesh::SetMesh(Asset<Mesh> mesh) {
  std::map<std::string, Ref<Object>> known;
  for (const Ref<Object>& bone : m_bones)
    if (bone) known.emplace(bone->name, bone);
  m_mesh = std::move(mesh);
  m_bones.clear();
  if (!m_mesh) return;
  for (const Mesh::Bone& bone : m_mesh->bones) m_bones.push_back(known[bone.name]);
}

void SkinnedMesh::MakeBones() {
  if (!m_mesh) return;
  m_bones.resize(m_mesh->bones.size());
  for (Object* above = object->parent(); above; above = above->parent())  // clothes use the bones of their wearer
    if (const SkinnedMesh* wearer = above->Get<SkinnedMesh>(); wearer && wearer->m_mesh)
      for (size_t i = 0; i < m_bones.size(); i++)
        for (size_t j = 0; j < wearer->m_bones.size(); j++)
          if (!m_bones[i] && wearer->m_mesh->bones[j].name == m_mesh->bones[i].name) m_bones[i] = wearer->m_bones[j];
  for (size_t i = 0; i < m_bones.size(); i++) {
    const Mesh::Bone& bone = m_mesh->bones[i];
    if (m_bones[i]) continue;
    Object* parent = bone.parent >= 0 ? m_bones[size_t(bone.parent)].Get() : object;
    if (Object* present = parent->Child(bone.name)) {
      m_bones[i] = present;
      continue;
    }
    m_bones[i] = world().Create(bone.name, parent);
    m_bones[i]->layer = object->layer;
    m_bones[i]->transform.SetLocalPosition(bone.place - (bone.parent >= 0 ? m_mesh->bones[size_t(bone.parent)].place : Vec3(0)));
  }
}

/// The bones' places in the world. Parents come first, so each bone needs only one multiplication.
std::vector<Matrix> SkinnedMesh::BonesInWorld() const {
  std::vector<Matrix> placed(m_bones.size());
  Matrix own = object->transform.WorldMatrix();
  for (size_t i = 0; i < m_bones.size(); i++) {
    const Object* bone = m_bones[i].Get();
    int parent = m_mesh->bones[i].parent;
    const Object* above = parent >= 0 ? m_bones[size_t(parent)].Get() : object;
    if (!bone)
      placed[i] = own * glm::translate(Matrix(1), m_mesh->bones[i].place);
    else if (bone->parent() == above && above)
      placed[i] = (parent >= 0 ? placed[size_t(parent)] : own) * bone->transform.LocalMatrix();
    else
      placed[i] = bone->transform.WorldMatrix();
  }
  return placed;
}

const std::vector<Vec4>& SkinnedMesh::BoneRows() {
  m_rows.clear();
  if (!m_mesh) return m_rows;
  m_bones.resize(m_mesh->bones.size());
  std::vector<Matrix> placed = BonesInWorld();
  for (size_t i = 0; i < placed.size(); i++) {
    const Matrix& bone = placed[i];
    Vec4 moved = bone * Vec4(-m_mesh->bones[i].place, 1);
    for (int row = 0; row < 3; row++) m_rows.emplace_back(bone[0][row], bone[1][row], bone[2][row], moved[row]);
  }
  return m_rows;
}

Box SkinnedMesh::bounds() const {
  if (!m_mesh) return {};
  if (m_bones.empty()) return m_mesh->bounds().In(object->transform.WorldMatrix());
  Vec3 size = m_mesh->bounds().size() * object->transform.scale();
  float reach = std::max({size.x, size.y, size.z}) / 4;  // about how far the corners are from their bones
  Box box;
  for (const Ref<Object>& bone : m_bones)
    if (bone) box.Add(bone->transform.position());
  Box resting = m_mesh->bounds().In(object->transform.WorldMatrix());  // a hat, for example, is above all bones
  if (box.IsEmpty()) return resting;
  box = {box.low - reach, box.high + reach};
  box.Add(resting);
  return box;
}

void SkinnedMesh::AddTo(PicturePrint& print) {
  const std::vector<Vec4>& rows = BoneRows();
  if (rows.empty()) return;
  ShapeRenderer::AddTo(print);
  m_mesh->AddTo(print);
  print.Add(rows.data(), rows.size() * sizeof(Vec4));
}

void SkinnedMesh::Draw(const View&) {
  const std::vector<Vec4>& rows = BoneRows();
  if (rows.empty()) return;
  DrawParts(*m_mesh, "SKINNED", [&](const Shader::Program& program) {
    glUniform4fv(program.Place("boneRows"), GLsizei(std::min<size_t>(rows.size(), 192)), &rows[0][0]);
  });
}
