#pragma once
#include "game/records/trainer/TrainerLook.h"

/// For outfits that come from elsewhere. Nothing asks it yet.
struct OutfitValidator {
  /// Leaves each garment once in every outfit, where it stood first.
  static void Validate(OutfitConfig& config);
};
