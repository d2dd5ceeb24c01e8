#pragma once
#include "game/figures/trainer/Visual.h"

class Character;

/// Knows which pieces of a character are covered by others. Those on a higher layer cover those below.
class Occlusion : public Component {
 public:
  /// Called while a piece is being put on, before it counts as worn.
  void AddVisualOcclusion(const VisualDef& newVisualDef, Visual& newVisual);
  /// Called after a piece was taken off.
  void RemoveVisualOcclusion(const VisualDef& visualDef);
  void ReapplyOcclusion();

 protected:
  void OnCreate() override;

 private:
  Ref<Character> m_character;
  COMPONENT(Occlusion, Component)
};
