#include "localworld/trainers/LocalTrainers.h"

#include "game/base/DataKeys.h"
#include "game/data/Currencies.h"
#include "game/data/TrainerShopMaker.h"
#include "game/records/player/Serializers.h"
#include "localworld/backend/LocalBackend.h"

namespace {
template <class T> void ReadContent(const std::string& file, T& out) { ReadJson(ReadFile(file), out).ThrowIfAny(); }

bool Owns(const LocalPlayer& player, const std::string& itemId) {
  return std::ranges::count(player.inventory, itemId, &ItemInstanceData::ItemId) > 0;
}
}  // namespace

LocalTrainers::LocalTrainers(const std::string& content, const std::vector<ItemDefinition>& catalog) {
  ReadContent(content + "/data/ItemDatabase.json", m_items);
  ReadContent(content + "/data/TrainerDefaults.json", defaults);
  ReadContent(content + "/data/TrainerColorOptions.json", m_colours);
  for (const char* shop : {"FashionShop", "HairSalon"}) shops[shop] = MakeTrainerShop(shop, catalog, m_items.CharacterVisualDefs);
}

const CharacterVisualDef* LocalTrainers::Visual(std::string_view id) const {
  auto found = std::ranges::find(m_items.CharacterVisualDefs, id, [](auto& visual) { return std::string_view(visual->Id); });
  return found == m_items.CharacterVisualDefs.end() ? nullptr : found->get();
}

bool LocalTrainers::Fits(const OptionalText& id, Gender gender, std::string_view kind) const {
  const CharacterVisualDef* visual = Visual(id.text());
  return visual && visual->gender == gender && visual->categoryTag == kind && visual->CustomTags.empty();
}

bool LocalTrainers::CanBe(const Skin& skin) const {
  auto isIn = [](int index, const std::vector<Colour>& colours) { return index >= 0 && size_t(index) < colours.size(); };
  return isIn(skin.skinColorIndex, m_colours.skinColorOptions) && isIn(skin.eyesColorIndex, m_colours.irisColorOptions) &&
         Fits(skin.eyesId, skin.gender, "EYES") && Fits(skin.eyebrowsId, skin.gender, "EYEBROWS") &&
         Fits(skin.mouthId, skin.gender, "MOUTHS") && Fits(skin.hairId, skin.gender, "HAIRS") && skin.kidAdultBlendFactor >= 0 &&
         skin.kidAdultBlendFactor <= 1;
}

void GrantPlainClothes(LocalBackend& backend, LocalPlayer& player) {
  const Defaults& defaults = backend.title.trainers.defaults;
  for (const Outfit* outfit : {&defaults.DefaultOutfit_Female, &defaults.DefaultOutfit_Male,
                               &defaults.AvoidNakedOutfitData_Female, &defaults.AvoidNakedOutfitData_Male})
    for (const std::string& garment : outfit->equippedClothes)
      if (!Owns(player, garment)) backend.Grant(player, garment);
}

Outfit OwnedPartOf(Outfit outfit, const LocalPlayer& player) {
  std::erase_if(outfit.equippedClothes, [&](const std::string& garment) { return !Owns(player, garment); });
  return outfit;
}

Skin SkinOf(const LocalPlayer& player) { return SkinJSONSerializer::Deserialize(player.ReadOnlyData(TRAINER_SKIN_DATA_KEY)); }
void SetSkin(LocalPlayer& player, const Skin& skin) {
  player.SetReadOnlyData(TRAINER_SKIN_DATA_KEY, SkinJSONSerializer::Serialize(skin));
}

std::shared_ptr<PlayerAction> NewLook(const Skin& skin) {
  auto action = std::make_shared<PlayerUpdatedSkin>();
  action->Skin = skin;
  return action;
}

std::shared_ptr<PlayerAction> BalancesOf(const LocalPlayer& player) {
  auto action = std::make_shared<VirtualCurrencyChanged>();
  for (Currency currency : {Currency::GOLD, Currency::GEMS})
    if (auto balance = player.currencies.find(NamesOf(currency).code); balance != player.currencies.end())
      action->Currencies[currency] = balance->second;
  return action;
}
