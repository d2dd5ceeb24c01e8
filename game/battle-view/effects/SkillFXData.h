#pragma once
// Says what is seen and heard of a skill or buff, and when. It is on the root of a template in content/effects/skills or
// content/effects/buffs. Battles only read it.
#include <string>
#include <vector>

#include "engine/objects/TemplateData.h"

using FXReferences = std::vector<Template>;  // each has a BaseFX on its root; they are shown in this order
using SoundClipReference = std::string;      // the name of a sound; may be empty

class SkillFXData : public Component {
 public:
  // "Enter" and "Exit" effects end by themselves. "Update" effects last as long as the state.
  FXReferences castEnterRefs, castUpdateRefs, castExitRefs;
  FXReferences attackEnterRefs, attackUpdateRefs, attackExitRefs;
  FXReferences onSuccessfulSkillExecutedRefs, onFailedSkillExecutedRefs;
  FXReferences onCustomEventProduced;  // each is shown when the event with its name happens
  SoundClipReference castEnterSfxRef, castUpdateSfxRef, attackEnterSfxRef;
  SoundClipReference successExecutionSfxRef;  // played when it hits somebody
  SoundClipReference failedExecutionSfxRef;   // played when somebody dodges it

  /// All effects that it uses, for the pool.
  virtual FXReferences GetAssetRefs() const;
  COMPONENT(SkillFXData, Component,
            FIELDS(castEnterRefs, castUpdateRefs, castExitRefs, attackEnterRefs, attackUpdateRefs, attackExitRefs,
                   onSuccessfulSkillExecutedRefs, onFailedSkillExecutedRefs, onCustomEventProduced, castEnterSfxRef,
                   castUpdateSfxRef, attackEnterSfxRef, successExecutionSfxRef, failedExecutionSfxRef))
};

/// For skills that work at once.
class InstaSkillFXData : public SkillFXData {
  COMPONENT(InstaSkillFXData, SkillFXData)
};

/// For skills with which the monster runs to its target.
class MeleeSkillFXData : public SkillFXData {
 public:
  FXReferences moveEnterRefs, moveUpdateRefs, moveExitRefs;
  SoundClipReference moveUpdateSfxRef;  // ends with the run
  FXReferences GetAssetRefs() const override;
  COMPONENT(MeleeSkillFXData, SkillFXData, FIELDS(moveEnterRefs, moveUpdateRefs, moveExitRefs, moveUpdateSfxRef))
};

/// For shots and explosions. Their templates have no BaseFX.
class ProjectileSkillFXData : public SkillFXData {
 public:
  Template originPrefabRef, projectilePrefabRef, explosionPrefabRef;  // where it begins, the flying thing, where it ends
  FXReferences onCustomProjectileEventProduced;                       // each for the event with its name; they follow what flies
  bool snapExplosionToGround = false, snapOriginPrefabToGround = false;
  bool scaleWithEntityScale = false;
  FXReferences GetAssetRefs() const override;
  COMPONENT(ProjectileSkillFXData, SkillFXData,
            FIELDS(originPrefabRef, projectilePrefabRef, explosionPrefabRef, onCustomProjectileEventProduced,
                   snapExplosionToGround, snapOriginPrefabToGround, scaleWithEntityScale))
};

class BuffFXData : public Component {
 public:
  // Shown when the buff comes, while it lasts, when it makes a step, when it begins again, and when it ends.
  FXReferences activeEnterRefs, activeUpdateRefs, activeStepRefs, activeRefreshRefs, activeExitRefs;
  SoundClipReference activeEnterSfxRef, activeStepSfxRef, activeRefreshSfxRef, endedSfxRef, failedExecutionSfxRef;
  FXReferences onCustomEventProduced;  // each is shown when the event with its name happens

  FXReferences GetAssetRefs() const;
  COMPONENT(BuffFXData, Component,
            FIELDS(activeEnterRefs, activeUpdateRefs, activeStepRefs, activeRefreshRefs, activeExitRefs, activeEnterSfxRef,
                   activeStepSfxRef, activeRefreshSfxRef, endedSfxRef, failedExecutionSfxRef, onCustomEventProduced))
};
