#pragma once
// Pictures for the game's definitions. If one is missing, a lock or a circle is shown.
#include "engine/ui/Image.h"
#include "game/records/monsters/Attribute.h"

using Icon = Asset<Sprite>;

Icon GetIconForAttribute(Attribute attribute);
/// For the attribute numbers in a race's definition.
inline Icon GetIconForAttributeIndex(int index) { return GetIconForAttribute(Attribute(index)); }
Icon GetSpriteForStyle(int styleId);
/// Gives one of the simple avatars, from 0 to GetTrainersCount() - 1. Any other number gives the first one.
Icon GetSpriteForTrainer(int trainerId);
/// Is shown until a player's own picture has been loaded.
Icon GetSpriteForUnknownTrainer();
constexpr int GetTrainersCount() { return 4; }
/// Gives the first egg's picture if the name is unknown. Upper and lower case don't matter.
Icon GetSpriteForEgg(std::string_view spriteName);
/// Both are empty for an unknown name. For the second, upper and lower case don't matter.
Icon GetSpriteForChest(std::string_view spriteName);
Icon GetIconForBundle(std::string_view bundleId);
/// Finds the icon by a code of Currencies.h. Empty if there is none.
Icon GetIconForCurrency(std::string_view currency);

Task<Icon> GetSkillIconFromIndex(int index);
/// Buffs use the same pictures as skills.
inline Task<Icon> GetBuffIconFromIndex(int index) { return GetSkillIconFromIndex(index); }
Task<Icon> GetIconForSkill(int skillId);
Task<Icon> GetIconForBuff(int buffId);
/// Empty if there is no picture.
Task<Icon> GetThumbnailForClothing(std::string id);
Task<Asset<class TemplateData>> GetPrefabForChest(std::string prefabName);

/// Shows the picture as soon as it has been loaded, unless the image has been destroyed, or has got a newer picture from this
/// function.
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
