#pragma once
// Small components for single objects of an effect.
#include "game/battle-view/effects/EffectPool.h"

/// Lets pictures show the caster itself, for example as its double. They have its colours, and show it from the same side.
class CopyMonsterSprite : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 private:
  std::vector<Ref<SpriteRenderer>> spritesToReplace;
  COMPONENT(CopyMonsterSprite, Component, FIELDS(spritesToReplace))
};

/// Keeps an object flat on the ground, below the thing that is flying.
class SnapToGround : public Component {
 protected:
  void OnLateUpdate(float) override;
  COMPONENT(SnapToGround, Component)
};

/// Shakes the camera. A clip changes how much.
class AnimableCameraShake : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  float ShakeAmplitude = 0;
  COMPONENT(AnimableCameraShake, Component, FIELDS(ShakeAmplitude))
};
