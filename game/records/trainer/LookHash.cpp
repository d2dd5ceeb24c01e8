#include "game/records/trainer/LookHash.h"

#include "engine/base/Number.h"
#include "game/base/DataUtils.h"

std::string SkinHashCalculator::CalculateHash(const Skin& skin) {
  std::string gender(NameOf(skin.gender));
  if (gender.empty()) gender = std::to_string(int(skin.gender));
  return CalculateMD5Hash(skin.eyebrowsId.text() + std::to_string(skin.eyesColorIndex) + skin.eyesId.text() + gender +
                          Shortest(skin.kidAdultBlendFactor) + skin.mouthId.text() + std::to_string(skin.skinColorIndex) +
                          skin.hairId.text());
}

std::string OutfitHashCalculator::CalculateHash(const Outfit& outfit) {
  std::string ids;
  for (const std::string& id : outfit.equippedClothes) ids += id;
  return CalculateMD5Hash(ids);
}
