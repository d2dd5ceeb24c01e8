#pragma once
#include <functional>

#include "engine/objects/Object.h"
#include "engine/render/world/Mesh.h"
#include "engine/render/world/Renderer.h"

/// The base of components that show meshes. Each part of a mesh has a material of its own.
class ShapeRenderer : public Renderer {
 protected:
  /// `place` tells the shader where the mesh is. Parts whose material has a _LineWidth get a line around them.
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

/// Shows a mesh that is moved by bones. A bone is an object, usually below this one. Several meshes can share their bones, so
/// that clothes move with their wearer.
class SkinnedMesh : public ShapeRenderer {
 public:
  const Asset<Mesh>& mesh() const { return m_mesh; }
  /// Sets the mesh, and keeps all bones whose names it knows. MakeBones() adds the missing ones.
  void SetMesh(Asset<Mesh> mesh);
  /// The bones in the mesh's order. Where one is null, that part of the mesh doesn't move.
  const std::vector<Ref<Object>>& bones() const { return m_bones; }
  void SetBones(std::vector<Ref<Object>> bones) { m_bones = std::move(bones); }
  /// Makes objects below this one for all bones that are missing.
  void MakeBones();
  /// A box around its bones.
  Box bounds() const override;
  /// How each bone moves the mesh in the world: three rows of a matrix for each.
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
