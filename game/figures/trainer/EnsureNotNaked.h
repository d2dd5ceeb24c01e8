#pragma once
#include "game/figures/trainer/Visual.h"

class Character;

/// Adds a shirt and trousers if a look has none. Does nothing while it is disabled.
class EnsureNotNaked : public Component {
 public:
  /// Which of shirt and trousers are missing.
  static std::vector<VisualSlots> NakedSlots(const VisualDefs& equippedVisualDefs);
  VisualDefs GetVisualsToCoverNakedSlots(const VisualDefs& equippedVisualDefs) const;
  /// The piece for the character's gender. Null if the defaults have none.
  VisualDef GetDefaultForSlot(VisualSlots slot) const;

 private:
  COMPONENT(EnsureNotNaked, Component)
};
