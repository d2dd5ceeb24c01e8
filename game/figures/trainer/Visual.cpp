#include "game/figures/trainer/Visual.h"

#include "engine/base/Log.h"
#include "engine/objects/World.h"

void Visual::AddExtraBones(BoneMap& boneMap) {
  for (const Ref<Object>& bone : extraBones) {
    if (!bone) continue;
    std::string parentName = bone->parent() ? bone->parent()->name : "";
    auto parent = boneMap.find(parentName);
    if (parent == boneMap.end() || !parent->second) {
      LogError("[TrainerVisual] - trying to add extra bone {}, but couldn't find the parent bone {} in the original rig",
               bone->name, parentName);
      continue;
    }
    bone->SetParent(parent->second.Get());
    if (boneMap.emplace(bone->name, bone).second)
      m_addedBones.push_back(bone->name);
    else
      LogError("[TrainerVisual] - trying to add extra bone {}, but its already present in the rig", bone->name);
  }
}

void Visual::RemapBones(const BoneMap& boneMap) {
  for (SkinnedMesh* mesh : object->AllBelow<SkinnedMesh>(true)) BoneUtils::SetBones(*mesh, boneMap);
}

void Visual::RemoveExtraBones(BoneMap& boneMap) {
  for (const std::string& name : std::exchange(m_addedBones, {})) boneMap.erase(name);
  for (const Ref<Object>& bone : extraBones) world().Destroy(bone);
}

void Visual::AddOccludingVisual(const VisualDef& def) {
  if (!std::ranges::count(m_visualsOccluding, def)) m_visualsOccluding.push_back(def);
}

Flags<BodyDivisions> Visual::HiddenDivisions() const {
  Flags<BodyDivisions> hidden;
  for (const VisualDef& above : m_visualsOccluding) hidden = hidden | above->occludedDivisions;
  return hidden;
}

void Visual::ReApplyOcclusion() {
  Flags<BodyDivisions> hidden = HiddenDivisions();
  for (RendererReplacement* replacement : object->All<RendererReplacement>()) {
    if (!replacement->replaced) continue;
    bool covered = hidden.HasAny(replacement->division);
    replacement->replaced->SetActive(!covered);
    if (Object* substitute = replacement->gameObjectToShowWhenOccluded.Get()) substitute->SetActive(covered);
  }
}
