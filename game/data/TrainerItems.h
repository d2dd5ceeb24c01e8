#pragma once
// Turns the backend's items into what trainers wear.
#include "game/contracts/OnlineItems.h"
#include "game/data/GameIcons.h"
#include "game/data/ItemDatabase.h"
#include "game/records/shop/Product.h"

/// Null if trainers can't wear the item, like a chest or a monster.
std::shared_ptr<Item> CreateItem(const ItemInstanceData& onlineItemInstance);
/// Leaves out what trainers can't wear.
std::vector<std::shared_ptr<Item>> CreateItems(const std::vector<ItemInstanceData>& inventory);

/// Null if trainers can't wear the item. Also if its custom data has no gender; then the log says so.
std::shared_ptr<const ItemDef> CreateItemDef(const ItemDefinition& onlineCatalogItem);
Catalog CreateCatalog(const std::vector<ItemDefinition>& onlineItems);

/// Finds an item by its id in the catalog. Null if trainers can't wear it.
std::shared_ptr<const TrainerItem> GetItemDef(std::string_view itemId);
/// Empty if the product has no picture.
Task<Icon> GetThumbnailForProduct(std::shared_ptr<const Product> product);
