#pragma once
#include "game/battle-view/effects/SkillFXData.h"

/// The effects of a skill that casts a beam.
class BeamSkillFXData : public SkillFXData {
 public:
  Template originPrefabRef, bodyPrefabRef, headPrefabRef, headCollidingPrefabRef;  // the last one while it meets something
  FXReferences GetAssetRefs() const override {
    FXReferences all = SkillFXData::GetAssetRefs();
    for (const Template& part : {originPrefabRef, bodyPrefabRef, headPrefabRef, headCollidingPrefabRef})
      if (part) all.push_back(part);
    return all;
  }
  COMPONENT(BeamSkillFXData, SkillFXData, FIELDS(originPrefabRef, bodyPrefabRef, headPrefabRef, headCollidingPrefabRef))
};
