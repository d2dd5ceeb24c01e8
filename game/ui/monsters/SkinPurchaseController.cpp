#include "game/ui/monsters/SkinPurchaseController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/data/GameDataManager.h"
#include "game/records/player/PlayfabKeys.h"

namespace {
constexpr std::string_view prefix = "MonsterSkin_";

const ItemDefinition* ItemOf(const std::string& skinId) {
  for (const ItemDefinition& item : GameDataManager::Instance().LegacyCatalog)
    if (Iequals(item.ItemId, std::string(prefix) + skinId)) return &item;
  return nullptr;
}
}  // namespace

int SkinPurchaseController::PriceOf(const std::string& skinId) {
  const ItemDefinition* item = ItemOf(skinId);
  if (!item) return 0;
  auto price = item->VirtualCurrencyPrices.find(PlayfabKeys::CURRENCY_NAME_GEMS);
  return price == item->VirtualCurrencyPrices.end() ? 0 : int(price->second);
}

Task<bool> SkinPurchaseController::PurchaseSkin(MonsterSkinData skin) {
  const ItemDefinition* item = ItemOf(skin.skinId);
  if (!item) throw std::runtime_error("the catalog has no skin " + skin.skinId.text());
  BuyShopItemResponse bought = co_await m_purchaseSkinService->PurchaseSkin(*item);
  bought.success ? OnSkinPurchased() : LogError("Error purchasing skin");
  co_return bought.success;
}
