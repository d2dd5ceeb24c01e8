#pragma once
// What trainers wear, as the backend's items say it.
#include "game/contracts/OnlineItems.h"
#include "game/data/GameIcons.h"
#include "game/data/ItemDatabase.h"
#include "game/records/shop/Product.h"

/// None for what isn't worn, as chests and monsters.
std::shared_ptr<Item> CreateItem(const ItemInstanceData& onlineItemInstance);
/// Those of an inventory, in its order.
std::vector<std::shared_ptr<Item>> CreateItems(const std::vector<ItemInstanceData>& inventory);

/// None for what isn't worn; with a line in the log also for one whose custom data names no gender.
std::shared_ptr<const ItemDef> CreateItemDef(const ItemDefinition& onlineCatalogItem);
Catalog CreateCatalog(const std::vector<ItemDefinition>& onlineItems);

/// By the catalog's id; none for what no trainer wears.
std::shared_ptr<const TrainerItem> GetItemDef(std::string_view itemId);
/// None for a product without a picture.
Task<Icon> GetThumbnailForProduct(std::shared_ptr<const Product> product);
