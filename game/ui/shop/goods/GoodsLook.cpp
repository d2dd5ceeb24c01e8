#include "game/ui/shop/goods/GoodsLook.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/data/Currencies.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"

namespace {
std::string After(std::string_view prefix, const std::string& itemId) {
  return Icontains(itemId, prefix) ? itemId.substr(prefix.size()) : itemId;
}

/// Gives the amount of currency in a bundle, like "1 200". If it has several currencies, this is the rarest.
std::string AmountIn(const ItemDefinition& item) {
  std::string text;
  for (const CurrencyNames& currency : currencies)
    if (uint32_t amount = item.GetBundledCurrency(currency.code)) text = FormatNumber(amount, "#,0", ' ');
  return text;
}

GoodsLook LookOfSkin(const std::string& id, const UserData& player) {
  for (const Asset<FamilySkinDef>& skin : GameDataManager::Instance().MonsterSkinDefs)
    if (Iequals(skin->Id, id))
      return {GetLocalizedValue(skin->LocalizedName), Assets().Load<Sprite>(skin->Id + "_" + GoodsLook::RaceFor(*skin, player)),
              "purple"};
  LogError("[UIItem] - no familySkindef found for skin {}", id);
  return {};
}

GoodsLook LookOfBundle(const ShopItem& entry) {
  const BundleDef* bundle = Tables().BundleDefs[std::atoi(After("Bundle_", entry.ItemId).c_str())];
  const ItemDefinition* item = InCatalog(entry.ItemId);
  std::string amount = item ? AmountIn(*item) : "";
  if (bundle && bundle->candiesReward) amount = GetLocalizedValueFormat("mall_candies", bundle->candiesReward);
  std::string kind = bundle ? bundle->type : "";
  std::string money = kind == "gold" ? "currency_name_gold" : kind == "stones" ? "currency_name_rainbowStones" : "";
  return {amount.empty() && item ? GetLocalizedValue(item->DisplayName) : amount, GetIconForBundle(entry.ItemId),
          kind == "gold"     ? "yellow"
          : kind == "stones" ? "purple"
          : kind == "candy"  ? "red"
                             : "blue",
          money.empty() ? "" : GetLocalizedValue(money)};
}
}  // namespace

std::string GoodsLook::RaceFor(const FamilySkinDef& skin, const UserData& player) {
  for (auto& monster : player.MonsterPool)
    if (skin.SkinDefs.contains(monster->monsterRaceID.text())) return monster->monsterRaceID.text();
  return skin.SkinDefs.begin()->first;
}

const ChestDef* ChestForSale(const ShopItem& entry) {
  return entry.ItemId.starts_with("Chest_") ? Tables().ChestDefs[std::atoi(After("Chest_", entry.ItemId).c_str())] : nullptr;
}

GoodsLook LookOfGoods(const ShopItem& entry, const UserData& player) {
  if (!entry.ImageAsset.empty()) return {"", Assets().Load<Sprite>(entry.ImageAsset)};
  if (const ChestDef* chest = ChestForSale(entry))
    return {GetLocalizedValue(chest->chestName), GetSpriteForChest(chest->sprite), entry.Price == 0 ? "green" : "purple"};
  if (entry.ItemId.starts_with("MonsterSkin_")) return LookOfSkin(After("MonsterSkin_", entry.ItemId), player);
  if (entry.ItemId.starts_with("Monster_")) {
    std::string race = After("Monster_", entry.ItemId);
    const MonsterDef* def = Tables().MonsterDefs[race];
    Asset<FamilySkinDef> skin = GetBaseSkinForMonster(race);
    if (def && skin) return {def->name, Assets().Load<Sprite>(skin->Id + "_" + race), "green"};
  }
  if (entry.ItemId.starts_with("Egg_"))
    if (const EggDef* egg = Tables().EggDefs[std::atoi(After("Egg_", entry.ItemId).c_str())])
      return {GetLocalizedValue(egg->Name), GetSpriteForEgg(egg->Sprite), "orange"};
  return LookOfBundle(entry);
}

bool IsOwned(const ShopItem& entry, const UserData& player) {
  auto is = [&](std::string id) { return Iequals(id, entry.ItemId); };
  return std::ranges::any_of(player.MonsterPool, [&](auto& each) { return is("Monster_" + each->monsterRaceID.text()); }) ||
         std::ranges::any_of(player.MonsterSkins, [&](auto& each) { return is("MonsterSkin_" + each.Id); });
}
