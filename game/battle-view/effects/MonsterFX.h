#pragma once
// Effects that change how a monster itself looks and moves while they run.
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"

/// Colours the caster. Of several the newest shows.
class ColorChangeFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomStop() override;

 private:
  Colour color;
  Ref<MonsterView> m_coloured;
  int m_tint = 0;
  COMPONENT(ColorChangeFX, BaseFX, FIELDS(color))
};

/// The caster stands still in the middle of what it does.
class FreezeAnimationFX : public BaseFX {
 protected:
  void CustomStart() override { SetMoving(false); }
  void CustomStop() override { SetMoving(true); }

 private:
  void SetMoving(bool moves);
  COMPONENT(FreezeAnimationFX, BaseFX)
};

enum class AnimationTarget { CASTER, ENEMY };
ENUM(AnimationTarget, CASTER, ENEMY)

/// Lets a monster play states of its machine at the effect's begin and end, and when it casts or rests meanwhile.
class PlayAnimationFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomStop() override;
  void CustomMonsterStateChanged(StateTags state) override;

 private:
  Task<> Play(std::string name, AnimationTarget who);
  float SpeedOfState() const;
  std::string onStartAnimation, onEndAnimation, onEnterCastAnimation, onEnterIdleAnimation;  // empty: none
  AnimationTarget animationTarget = AnimationTarget::CASTER;
  StateTags matchSpeedWithState = StateTags::INIT;  // CAST, MOVE, ATTACK: as fast as the caster does that now
  float originalSpeedMultiplier = 1;
  COMPONENT(PlayAnimationFX, BaseFX,
            FIELDS(onStartAnimation, onEndAnimation, onEnterCastAnimation, onEnterIdleAnimation, animationTarget,
                   matchSpeedWithState))
};

/// A glowing line round a monster.
class SetOutlineFX : public BaseFX {
 protected:
  void CustomStart() override { SetOutline(Outline_Blend); }
  void CustomStop() override { SetOutline(0); }

 private:
  void SetOutline(float blend);
  AnimationTarget animationTarget = AnimationTarget::CASTER;
  float Outline_Blend = 1;
  Colour Outline_Color;
  float Outline_Width = 0.015f;
  float Outline_uvDistortion = 0.03f;
  COMPONENT(SetOutlineFX, BaseFX, FIELDS(animationTarget, Outline_Blend, Outline_Color, Outline_Width, Outline_uvDistortion))
};

/// Shows another picture of the caster, which its template names.
class SpriteChangeFX : public BaseFX {
 protected:
  void CustomStart() override;
  /// Unless a later effect has changed it again.
  void CustomStop() override;

 private:
  std::string SpriteName;
  COMPONENT(SpriteChangeFX, BaseFX, FIELDS(SpriteName))
};

/// Makes the caster larger, by one more step each time that its buff begins anew.
class SpriteScaleFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomRestart() override;
  void CustomStop() override;

 private:
  void Scale(float scale) const;
  float scaleFactor = 1.1f;
  int maxScaleStep = 7;
  int m_scaleStep = 1;
  COMPONENT(SpriteScaleFX, BaseFX, FIELDS(scaleFactor, maxScaleStep))
};

/// The ground trembles.
class CameraShakeFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomStop() override;

 private:
  float shakeDuration = 0.5f;  // seconds
  float shakeMagnitude = 0.1f;
  COMPONENT(CameraShakeFX, BaseFX, FIELDS(shakeDuration, shakeMagnitude))
};

/// On a look: the ground trembles as soon as it shows.
class AutoCameraShake : public Component {
 protected:
  void OnEnable() override;

 private:
  float shakeDuration = 0.5f;  // seconds
  float shakeMagnitude = 0.1f;
  COMPONENT(AutoCameraShake, Component, FIELDS(shakeDuration, shakeMagnitude))
};

/// Plays a clip of another effect that is being shown.
class SpawnedPrefab_PlayAnimationFX : public BaseFX {
 protected:
  void CustomStart() override;

 private:
  Template prefabRef;
  std::string animationName;
  COMPONENT(SpawnedPrefab_PlayAnimationFX, BaseFX, FIELDS(prefabRef, animationName))
};
