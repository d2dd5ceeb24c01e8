#include "game/data/GameIcons.h"

#include "engine/base/Log.h"
#include "engine/objects/TemplateData.h"
#include "game/data/Currencies.h"
#include "game/data/GameDataManager.h"

namespace {
Icon BuiltIn(const std::string& address, const char* otherwise) {
  Icon icon = Assets().Now<Sprite>(address);
  return icon ? icon : Assets().Now<Sprite>(otherwise);
}
constexpr const char* lock = "Art/UI/Lock-512";
constexpr const char* circle = "Art/circle";

/// Gives the last part of the icon's address.
std::string_view NameOf(const Icon& icon) {
  std::string_view name = icon->name;
  return name.substr(name.rfind('/') + 1);
}

Icon Find(const std::vector<Icon>& icons, std::string_view name, bool ignoreCase) {
  for (const Icon& icon : icons)
    if (ignoreCase ? Iequals(NameOf(icon), name) : NameOf(icon) == name) return icon;
  return {};
}
}  // namespace

Icon GetIconForAttribute(Attribute attribute) {
  std::string name = "attributeIcons_" + std::to_string(int(attribute));
  Icon icon = Find(GameDataManager::Instance().AttributeIcons, name, false);
  return icon ? icon : Assets().Now<Sprite>(lock);
}

Icon GetSpriteForStyle(int styleId) {
  const BattleStyleDef* style = Tables().BattleStyleDefs[styleId];
  return BuiltIn(style ? "Art/UI/style_icon_" + style->name : circle, circle);
}

Icon GetSpriteForTrainer(int trainerId) {
  Icon icon = Assets().Now<Sprite>("Art/Trainers/trainer_" + std::to_string(trainerId));
  return icon ? icon : BuiltIn("Art/Trainers/trainer_0", circle);
}

Icon GetSpriteForUnknownTrainer() { return BuiltIn("Art/Trainers/trainer_generic", circle); }

Icon GetSpriteForEgg(std::string_view spriteName) {
  const std::vector<Icon>& eggs = GameDataManager::Instance().EggSprites;
  Icon egg = Find(eggs, spriteName, true);
  return egg || eggs.empty() ? egg : eggs.front();
}
Icon GetSpriteForChest(std::string_view name) { return Find(GameDataManager::Instance().ChestSprites, name, false); }
Icon GetIconForBundle(std::string_view id) { return Find(GameDataManager::Instance().ShopBundleSprites, id, true); }
Icon GetIconForCurrency(std::string_view currency) {
  const CurrencyNames* known = FindCurrency(currency);
  return known ? Assets().Now<Sprite>(known->icon) : Icon();
}

Task<Icon> GetSkillIconFromIndex(int index) {
  if (index < 0) co_return Assets().Now<Sprite>(lock);
  Icon icon = Assets().Load<Sprite>("Assets/Resources_moved/Art/GameplayIcons/SkillIcons/" + std::to_string(index) + ".png");
  co_await icon.Loaded();
  if (icon) co_return icon;
  LogError("Skill icon (index {}) not found", index);
  co_return Assets().Now<Sprite>(lock);
}

Task<Icon> GetIconForSkill(int skillId) {
  const SkillDef* skill = Tables().SkillDefs[skillId];
  return GetSkillIconFromIndex(skill ? skill->icon : -1);
}
Task<Icon> GetIconForBuff(int buffId) {
  const BuffDef* buff = Tables().BuffDefs[buffId];
  return GetSkillIconFromIndex(buff ? buff->icon : -1);
}

namespace {
template <class T> Task<Asset<T>> LoadOrNone(std::string address) {
  Asset<T> asset = Assets().Load<T>(address);
  co_await asset.Loaded();
  if (!asset && Assets().Knows<T>(address)) LogWarning("{}: {}", address, asset.failure());
  co_return asset ? asset : Asset<T>();
}
}  // namespace

Task<Icon> GetThumbnailForClothing(std::string id) { return LoadOrNone<Sprite>(id + "_thumbnail"); }
Task<Asset<TemplateData>> GetPrefabForChest(std::string prefabName) {
  return LoadOrNone<TemplateData>("Prefabs/" + prefabName + ".prefab");
}

Task<> ShowWhenLoaded(Ref<Image> image, Task<Icon> picture) {
  static std::map<std::pair<uint32_t, uint32_t>, int> newestRequests;  // by the image's key
  static int lastRequest = 0;
  static const Icon nothing = Sprite::Of(NewTexture(Picture(1, 1)));  // an image without a picture would be a white box
  std::pair place(image.key().slot, image.key().generation);
  int mine = newestRequests[place] = ++lastRequest;
  if (image && !image->sprite() && !picture.Done()) image->SetSprite(nothing);
  Icon icon = co_await picture;
  auto newest = newestRequests.find(place);
  if (newest == newestRequests.end() || newest->second != mine) co_return;
  newestRequests.erase(newest);
  if (icon && image) image->SetSprite(icon);
}
