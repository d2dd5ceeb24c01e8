#pragma once
#include "game/records/trainer/TrainerLook.h"

/// Together they are the key of a rendered portrait.
struct SkinHashCalculator {
  static std::string CalculateHash(const Skin& skin);
};
struct OutfitHashCalculator {
  static std::string CalculateHash(const Outfit& outfit);
};
