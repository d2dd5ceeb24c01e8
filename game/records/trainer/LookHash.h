#pragma once
#include "game/records/trainer/TrainerLook.h"

/// The hashes of a skin and an outfit together identify a rendered portrait.
struct SkinHashCalculator {
  static std::string CalculateHash(const Skin& skin);
};
struct OutfitHashCalculator {
  static std::string CalculateHash(const Outfit& outfit);
};
