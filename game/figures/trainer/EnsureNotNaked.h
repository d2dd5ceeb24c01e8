#pragma once
#include "game/figures/trainer/Visual.h"

class Character;

/// Adds a shirt and trousers where a look has none. Only while it is enabled.
class EnsureNotNaked : public Component {
 public:
  /// Of shirt and trousers what is missing.
  static std::vector<VisualSlots> NakedSlots(const VisualDefs& equippedVisualDefs);
  VisualDefs GetVisualsToCoverNakedSlots(const VisualDefs& equippedVisualDefs) const;
  /// Of the character's gender; none when the defaults lack one.
  VisualDef GetDefaultForSlot(VisualSlots slot) const;

 private:
  COMPONENT(EnsureNotNaked, Component)
};
