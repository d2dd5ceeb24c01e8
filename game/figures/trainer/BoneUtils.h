#pragma once
#include <map>

#include "engine/render/world/MeshRenderer.h"

/// Bones of a rig by their names.
using BoneMap = std::map<std::string, Ref<Object>, std::less<>>;

struct BoneUtils {
  static BoneMap GetBoneMap(const SkinnedMesh& mesh);
  /// Those whose name is in the map take the map's bone.
  static void SetBones(SkinnedMesh& mesh, const BoneMap& boneMap);
};
