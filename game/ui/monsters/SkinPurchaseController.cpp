#include "game/ui/monsters/SkinPurchaseController.h"

#include "engine/base/Log.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"

namespace {
const ItemDefinition* ItemOf(const std::string& skinId) { return InCatalog("MonsterSkin_" + skinId); }
}  // namespace

int SkinPurchaseController::PriceOf(const std::string& skinId) {
  const ItemDefinition* item = ItemOf(skinId);
  return item ? int(item->PriceIn(PlayfabKeys::CURRENCY_NAME_GEMS)) : 0;
}

Task<bool> SkinPurchaseController::PurchaseSkin(MonsterSkinData skin) {
  const ItemDefinition* item = ItemOf(skin.skinId);
  if (!item) throw std::runtime_error("the catalog has no skin " + skin.skinId.text());
  BuyShopItemResponse bought = co_await m_purchaseSkinService->PurchaseSkin(*item);
  bought.success ? OnSkinPurchased() : LogError("Error purchasing skin");
  co_return bought.success;
}
