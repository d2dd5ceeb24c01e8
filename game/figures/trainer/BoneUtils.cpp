#include "game/figures/trainer/BoneUtils.h"

BoneMap BoneUtils::GetBoneMap(const SkinnedMesh& mesh) {
  BoneMap map;
  for (size_t i = 0; i < mesh.bones().size(); i++) map.emplace(mesh.mesh()->bones[i].name, mesh.bones()[i]);
  return map;
}

void BoneUtils::SetBones(SkinnedMesh& mesh, const BoneMap& boneMap) {
  if (!mesh.mesh()) return;
  std::vector<Ref<Object>> bones = mesh.bones();
  bones.resize(mesh.mesh()->bones.size());
  for (size_t i = 0; i < bones.size(); i++)
    if (auto found = boneMap.find(mesh.mesh()->bones[i].name); found != boneMap.end()) bones[i] = found->second;
  mesh.SetBones(std::move(bones));
}
