#pragma once
// What is seen and heard of a skill or buff, and when. It stands on the root of a template in content/effects/skills or
// content/effects/buffs; battles only read it.
#include <string>
#include <vector>

#include "engine/objects/TemplateData.h"

using FXReferences = std::vector<Template>;  // each with a BaseFX on its root; shown in their order
using SoundClipReference = std::string;      // a sound's name; empty for none

class SkillFXData : public Component {
 public:
  // "Enter" and "Exit" belong to a moment, "Update" lasts as long as the state.
  FXReferences castEnterRefs, castUpdateRefs, castExitRefs;
  FXReferences attackEnterRefs, attackUpdateRefs, attackExitRefs;
  FXReferences onSuccessfulSkillExecutedRefs, onFailedSkillExecutedRefs;
  FXReferences onCustomEventProduced;  // each for the event of its name
  SoundClipReference castEnterSfxRef, castUpdateSfxRef, attackEnterSfxRef;
  SoundClipReference successExecutionSfxRef;  // when it reaches somebody
  SoundClipReference failedExecutionSfxRef;   // when somebody dodges it

  /// All that the pool must have.
  virtual FXReferences GetAssetRefs() const;
  COMPONENT(SkillFXData, Component,
            FIELDS(castEnterRefs, castUpdateRefs, castExitRefs, attackEnterRefs, attackUpdateRefs, attackExitRefs,
                   onSuccessfulSkillExecutedRefs, onFailedSkillExecutedRefs, onCustomEventProduced, castEnterSfxRef,
                   castUpdateSfxRef, attackEnterSfxRef, successExecutionSfxRef, failedExecutionSfxRef))
};

/// Of what acts at once.
class InstaSkillFXData : public SkillFXData {
  COMPONENT(InstaSkillFXData, SkillFXData)
};

/// Of what runs to its target.
class MeleeSkillFXData : public SkillFXData {
 public:
  FXReferences moveEnterRefs, moveUpdateRefs, moveExitRefs;
  SoundClipReference moveUpdateSfxRef;  // ends with the run
  FXReferences GetAssetRefs() const override;
  COMPONENT(MeleeSkillFXData, SkillFXData, FIELDS(moveEnterRefs, moveUpdateRefs, moveExitRefs, moveUpdateSfxRef))
};

/// Of what flies, falls or grows. These are looks alone, without a BaseFX.
class ProjectileSkillFXData : public SkillFXData {
 public:
  Template originPrefabRef, projectilePrefabRef, explosionPrefabRef;  // where it leaves, the thing itself, where it ends
  FXReferences onCustomProjectileEventProduced;                       // each for the event of its name; they follow the thing
  bool snapExplosionToGround = false, snapOriginPrefabToGround = false;
  bool scaleWithEntityScale = false;
  FXReferences GetAssetRefs() const override;
  COMPONENT(ProjectileSkillFXData, SkillFXData,
            FIELDS(originPrefabRef, projectilePrefabRef, explosionPrefabRef, onCustomProjectileEventProduced,
                   snapExplosionToGround, snapOriginPrefabToGround, scaleWithEntityScale))
};

class BuffFXData : public Component {
 public:
  // It comes, lasts, acts, begins anew, and ends.
  FXReferences activeEnterRefs, activeUpdateRefs, activeStepRefs, activeRefreshRefs, activeExitRefs;
  SoundClipReference activeEnterSfxRef, activeStepSfxRef, activeRefreshSfxRef, endedSfxRef, failedExecutionSfxRef;
  FXReferences onCustomEventProduced;  // each for the event of its name

  FXReferences GetAssetRefs() const;
  COMPONENT(BuffFXData, Component,
            FIELDS(activeEnterRefs, activeUpdateRefs, activeStepRefs, activeRefreshRefs, activeExitRefs, activeEnterSfxRef,
                   activeStepSfxRef, activeRefreshSfxRef, endedSfxRef, failedExecutionSfxRef, onCustomEventProduced))
};
