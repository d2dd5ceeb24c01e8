#pragma once
#include "game/records/trainer/TrainerLook.h"

/// Checks outfits that don't come from this client. Nothing uses it yet.
struct OutfitValidator {
  /// Removes garments that are in an outfit twice. The first one stays.
  static void Validate(OutfitConfig& config);
};
