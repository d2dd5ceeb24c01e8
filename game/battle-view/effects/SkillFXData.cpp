#include "game/battle-view/effects/SkillFXData.h"

namespace {
FXReferences Join(std::initializer_list<const FXReferences*> lists) {
  FXReferences all;
  for (const FXReferences* list : lists)
    for (const Template& effect : *list)
      if (effect) all.push_back(effect);
  return all;
}
}  // namespace

FXReferences SkillFXData::GetAssetRefs() const {
  return Join({&castEnterRefs, &castUpdateRefs, &castExitRefs, &attackEnterRefs, &attackUpdateRefs, &attackExitRefs,
               &onFailedSkillExecutedRefs, &onSuccessfulSkillExecutedRefs, &onCustomEventProduced});
}

FXReferences MeleeSkillFXData::GetAssetRefs() const {
  FXReferences base = SkillFXData::GetAssetRefs();
  return Join({&base, &moveEnterRefs, &moveUpdateRefs, &moveExitRefs});
}

FXReferences ProjectileSkillFXData::GetAssetRefs() const {
  FXReferences base = SkillFXData::GetAssetRefs(), flying{originPrefabRef, projectilePrefabRef, explosionPrefabRef};
  return Join({&base, &flying, &onCustomProjectileEventProduced});
}

FXReferences BuffFXData::GetAssetRefs() const {
  return Join(
      {&activeEnterRefs, &activeUpdateRefs, &activeStepRefs, &activeRefreshRefs, &activeExitRefs, &onCustomEventProduced});
}
