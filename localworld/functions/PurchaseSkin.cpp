#include "game/base/DataKeys.h"
#include "game/contracts/OnlinePurchases.h"
#include "localworld/monsters/LocalMonsters.h"

/// Sells a monster's skin from the catalog. Each can be bought once.
Json PurchaseSkin(FunctionCall& call) {
  auto& catalog = call.backend.title.catalog;
  auto skin = std::ranges::find(catalog, call.argument["itemId"].AsText(), &ItemDefinition::ItemId);
  if (skin == catalog.end() || skin->ItemClass != "MonsterSkin") return Refused("there is no such skin");
  if (std::ranges::count(call.player.inventory, skin->ItemId, &ItemInstanceData::ItemId)) return Refused("the player has it");
  for (const char* currency : {PlayfabKeys::CURRENCY_NAME_GEMS, PlayfabKeys::CURRENCY_NAME_GOLD}) {
    uint32_t price = skin->PriceIn(currency);
    if (price == 0) continue;
    if (!call.player.Charge(currency, int(price))) return Refused("the player can't pay it");
    BuyShopItemResponse answer;
    answer.success = true;
    answer.grantedItem = call.backend.Grant(call.player, skin->ItemId);
    return WriteJson(answer, {.leaveNullsOut = true});
  }
  return Refused("it isn't for sale");
}
