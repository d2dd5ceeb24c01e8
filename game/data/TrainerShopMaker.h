#pragma once
#include "game/contracts/OnlineItems.h"
#include "game/data/ItemDatabase.h"
#include "game/records/shop/Product.h"

/// Makes the offer of a trainer's shop from the catalog, for backends that have no list of their own. It has everything with a
/// price, sorted by kind and gender. In the middle of each row of three is something expensive. Empty if the shop is unknown.
ShopContents MakeTrainerShop(std::string_view shopId, const std::vector<ItemDefinition>& catalog,
                             const std::vector<std::shared_ptr<const CharacterVisualDef>>& visuals);
