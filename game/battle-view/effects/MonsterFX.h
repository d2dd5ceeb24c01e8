#pragma once
// Effects that change how a monster itself looks and moves while they run.
#include "game/battle-view/effects/SpawnSimplePrefabFX.h"

/// Colours the caster. If several do so, the latest one counts.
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

/// Stops the caster's animations.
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

/// Lets a monster play animations when the effect begins and ends, and when the caster begins a cast or becomes idle meanwhile.
class PlayAnimationFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomStop() override;
  void CustomMonsterStateChanged(StateTags state) override;

 private:
  Task<> Play(std::string name, AnimationTarget who);
  float SpeedOfState() const;
  std::string onStartAnimation, onEndAnimation, onEnterCastAnimation, onEnterIdleAnimation;  // not played if they are empty
  AnimationTarget animationTarget = AnimationTarget::CASTER;
  StateTags matchSpeedWithState = StateTags::INIT;  // with CAST, MOVE or ATTACK, animations are as fast as that is now
  float originalSpeedMultiplier = 1;
  COMPONENT(PlayAnimationFX, BaseFX,
            FIELDS(onStartAnimation, onEndAnimation, onEnterCastAnimation, onEnterIdleAnimation, animationTarget,
                   matchSpeedWithState))
};

/// Draws a glowing line round a monster.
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
  Vec4 Outline_uvNoiseTiling{2.21f, 1.97f, 0, 0};
  float Outline_uvNoiseScale = 50;
  float Outline_uvTimeScale = 0.4f;
  COMPONENT(SetOutlineFX, BaseFX,
            FIELDS(animationTarget, Outline_Blend, Outline_Color, Outline_Width, Outline_uvDistortion, Outline_uvNoiseTiling,
                   Outline_uvNoiseScale, Outline_uvTimeScale))
};

/// Makes the caster larger, by one more step each time its buff begins again.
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

/// Shakes the camera.
class CameraShakeFX : public BaseFX {
 protected:
  void CustomStart() override;
  void CustomStop() override;

 private:
  float shakeDuration = 0.5f;  // seconds
  float shakeMagnitude = 0.1f;
  COMPONENT(CameraShakeFX, BaseFX, FIELDS(shakeDuration, shakeMagnitude))
};

/// Shakes the camera as soon as its object appears.
class AutoCameraShake : public Component {
 protected:
  void OnEnable() override;

 private:
  float shakeDuration = 0.5f;  // seconds
  float shakeMagnitude = 0.1f;
  COMPONENT(AutoCameraShake, Component, FIELDS(shakeDuration, shakeMagnitude))
};

/// Plays a clip of another effect that is running.
class SpawnedPrefab_PlayAnimationFX : public BaseFX {
 protected:
  void CustomStart() override;

 private:
  Template prefabRef;
  std::string animationName;
  COMPONENT(SpawnedPrefab_PlayAnimationFX, BaseFX, FIELDS(prefabRef, animationName))
};
