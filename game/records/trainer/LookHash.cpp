#include "game/records/trainer/LookHash.h"

#include "engine/base/Codec.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"

std::string CalculateMD5Hash(std::string_view text) {
  std::string ascii;
  for (char16_t unit : ToUtf16(text)) ascii += unit > 127 ? '?' : char(unit);
  return ToHex(Md5(ascii));
}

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
