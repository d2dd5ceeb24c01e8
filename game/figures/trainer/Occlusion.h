#pragma once
#include "game/figures/trainer/Visual.h"

class Character;

/// Knows what covers what of all that a character wears: whatever is worn on a higher layer.
class Occlusion : public Component {
 public:
  /// While it is put on, before it counts as worn.
  void AddVisualOcclusion(const VisualDef& newVisualDef, Visual& newVisual);
  /// After it was taken off.
  void RemoveVisualOcclusion(const VisualDef& visualDef);
  void ReapplyOcclusion();

 protected:
  void OnCreate() override;

 private:
  Ref<Character> m_character;
  COMPONENT(Occlusion, Component)
};
