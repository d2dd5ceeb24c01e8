#pragma once
// Pictures for definitions. Where one is missing, a lock or a circle stands in for it.
#include "engine/ui/Image.h"
#include "game/records/monsters/Attribute.h"

using Icon = Asset<Sprite>;

Icon GetIconForAttribute(Attribute attribute);
/// For the numbers in a race's definition.
inline Icon GetIconForAttributeIndex(int index) { return GetIconForAttribute(Attribute(index)); }
Icon GetSpriteForStyle(int styleId);
/// One of the flat avatars, 0 to GetTrainersCount() - 1; any other number reads 0.
Icon GetSpriteForTrainer(int trainerId);
/// Whose picture isn't there yet.
Icon GetSpriteForUnknownTrainer();
constexpr int GetTrainersCount() { return 4; }
/// The first one for an unknown name, which may be written in any case.
Icon GetSpriteForEgg(std::string_view spriteName);
/// None for an unknown name; the second ignores case.
Icon GetSpriteForChest(std::string_view spriteName);
Icon GetIconForBundle(std::string_view bundleId);
/// By its code, see Currencies.h. None for any other.
Icon GetIconForCurrency(std::string_view currency);

Task<Icon> GetSkillIconFromIndex(int index);
/// Buffs use the same pictures.
inline Task<Icon> GetBuffIconFromIndex(int index) { return GetSkillIconFromIndex(index); }
Task<Icon> GetIconForSkill(int skillId);
Task<Icon> GetIconForBuff(int buffId);
/// None when there is none.
Task<Icon> GetThumbnailForClothing(std::string id);
Task<Asset<class TemplateData>> GetPrefabForChest(std::string prefabName);

/// Puts the picture on the image when it has come, unless the image is gone or was given another one this way meanwhile.
Task<> ShowWhenLoaded(Ref<Image> image, Task<Icon> picture);
inline Task<> SetImageWithSkillIcon_BySkillId_Async(Ref<Image> image, int skillId) {
  return ShowWhenLoaded(image, GetIconForSkill(skillId));
}
inline Task<> SetImageWithSkillIcon_ByIndex_Async(Ref<Image> image, int iconIndex) {
  return ShowWhenLoaded(image, GetSkillIconFromIndex(iconIndex));
}
inline Task<> SetImageWithBuffIcon_ByIndex_Async(Ref<Image> image, int iconIndex) {
  return ShowWhenLoaded(image, GetBuffIconFromIndex(iconIndex));
}
