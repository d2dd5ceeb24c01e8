#pragma once
#include "game/records/trainer/TrainerLook.h"

/// The digits of the MD5 of the text's ASCII form: each 16-bit unit above 127 counts as a question mark, as on the servers.
std::string CalculateMD5Hash(std::string_view text);

/// Together they are the key of a rendered portrait.
struct SkinHashCalculator {
  static std::string CalculateHash(const Skin& skin);
};
struct OutfitHashCalculator {
  static std::string CalculateHash(const Outfit& outfit);
};
