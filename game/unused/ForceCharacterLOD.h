#pragma once
#include "game/figures/trainer/Character.h"

/// For developers: lets the character on the same object look as from a certain distance, wherever the camera is. The key M does
/// this, too.
class ForceCharacterLOD : public Component {
 public:
  using Required = Neighbours<Character>;
  void Apply();

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  int m_LODLevel = 0;  // 0 is the nearest distance
  COMPONENT(ForceCharacterLOD, Component, NAMED(m_LODLevel, "level") CALLS(Apply))
};
