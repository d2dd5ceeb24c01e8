#pragma once
// What stands on single objects of a look, beside pictures and particles.
#include "game/battle-view/effects/EffectPool.h"

/// Lets pictures show the caster itself, in its colours and from the side that is seen: its kin, or its double.
class CopyMonsterSprite : public Component, public IConnectedPrefab {
 public:
  void Initialize(MonsterView& origin, MonsterView& target) override;

 private:
  std::vector<Ref<SpriteRenderer>> spritesToReplace;
  COMPONENT(CopyMonsterSprite, Component, FIELDS(spritesToReplace))
};

/// Stays on the ground below what flies, and lies flat however that turns.
class SnapToGround : public Component {
 protected:
  void OnLateUpdate(float) override;
  COMPONENT(SnapToGround, Component)
};

/// The ground trembles as much as a clip says.
class AnimableCameraShake : public Component {
 protected:
  void OnLateUpdate(float) override;

 private:
  float ShakeAmplitude = 0;
  COMPONENT(AnimableCameraShake, Component, FIELDS(ShakeAmplitude))
};
