#pragma once
#include "game/battle-view/effects/BaseFX.h"

/// Shows another picture of the caster. Its template must have one with this name.
class SpriteChangeFX : public BaseFX {
 protected:
  void CustomStart() override;
  /// Does nothing if a later effect has changed the picture again.
  void CustomStop() override;

 private:
  std::string SpriteName;
  COMPONENT(SpriteChangeFX, BaseFX, FIELDS(SpriteName))
};
