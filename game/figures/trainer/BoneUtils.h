#pragma once
#include <map>

#include "engine/render/world/MeshRenderer.h"

/// The bones of a rig, by their names.
using BoneMap = std::map<std::string, Ref<Object>, std::less<>>;

struct BoneUtils {
  static BoneMap GetBoneMap(const SkinnedMesh& mesh);
  /// If the map has a bone with the same name, the mesh uses that one.
  static void SetBones(SkinnedMesh& mesh, const BoneMap& boneMap);
};
