#pragma once
#include "game/figures/trainer/Character.h"

/// For developers, beside a character: shows all that it wears as from one distance, whatever the camera's. The key M does so,
/// too.
class ForceCharacterLOD : public Component {
 public:
  using Required = Neighbours<Character>;
  void Apply();

 protected:
  void OnStart() override;
  void OnUpdate(float) override;

 private:
  int m_LODLevel = 0;  // 0: from near
  COMPONENT(ForceCharacterLOD, Component, NAMED(m_LODLevel, "level") CALLS(Apply))
};
