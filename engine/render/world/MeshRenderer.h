#pragma once
#include <functional>

#include "engine/objects/Object.h"
#include "engine/render/world/Mesh.h"
#include "engine/render/world/Renderer.h"

/// What shows meshes: each part of a mesh in the material of its slot.
class ShapeRenderer : public Renderer {
 protected:
  /// `place` tells the program where it is. Those whose material has a _LineWidth get a line around them.
  void DrawParts(const Mesh& mesh, const char* defines, const std::function<void(const Shader::Program&)>& place);
  Asset<Material> StandardMaterial() const override;
  COMPONENT(ShapeRenderer, Renderer)
};

class MeshRenderer : public ShapeRenderer {
 public:
  Asset<Mesh> mesh;
  Box bounds() const override;

 protected:
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;
  COMPONENT(MeshRenderer, ShapeRenderer, FIELDS(mesh))
};

/// Shows a mesh that bends with bones: objects anywhere, usually below this one. Others may take over the bones by name, so
/// that clothes move with their wearer.
class SkinnedMesh : public ShapeRenderer {
 public:
  const Asset<Mesh>& mesh() const { return m_mesh; }
  /// Keeps the bones as far as there are some of these names; MakeBones() adds the missing ones.
  void SetMesh(Asset<Mesh> mesh);
  /// In the mesh's order; none where one is missing, which then rests.
  const std::vector<Ref<Object>>& bones() const { return m_bones; }
  void SetBones(std::vector<Ref<Object>> bones) { m_bones = std::move(bones); }
  /// An object for each of the mesh's bones that this has none for, in its resting place below this one.
  void MakeBones();
  /// Around its bones.
  Box bounds() const override;
  /// Three rows a bone: from the resting mesh to the world. For drawing.
  const std::vector<Vec4>& BoneRows();

 protected:
  void OnCreate() override { MakeBones(); }
  void Draw(const View& view) override;
  void AddTo(PicturePrint& print) override;

 private:
  std::vector<Matrix> BonesInWorld() const;

  Asset<Mesh> m_mesh;
  std::vector<Ref<Object>> m_bones;
  std::vector<Vec4> m_rows;
  COMPONENT(SkinnedMesh, ShapeRenderer, NAMED(m_mesh, "mesh"))
};
