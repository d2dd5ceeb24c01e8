#pragma once
#include "game/contracts/OnlineItems.h"
#include "game/data/ItemDatabase.h"
#include "game/records/shop/Product.h"

/// What the trainer's shops sell, made of the catalog for backends that have no list of their own: whatever has a price. Each
/// kind lies together, for each gender, and the middle of each row of three is something expensive to save for. Empty for an
/// unknown shop.
ShopContents MakeTrainerShop(std::string_view shopId, const std::vector<ItemDefinition>& catalog,
                             const std::vector<std::shared_ptr<const CharacterVisualDef>>& visuals);
