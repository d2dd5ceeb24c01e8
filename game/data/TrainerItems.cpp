#include "game/data/TrainerItems.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/data/GameDataManager.h"

std::shared_ptr<Item> CreateItem(const ItemInstanceData& onlineItemInstance) {
  if (onlineItemInstance.ItemClass != "Garment") return nullptr;
  auto garment = std::make_shared<Garment>();
  garment->UID = onlineItemInstance.ItemInstanceId;
  garment->ItemDefId = onlineItemInstance.ItemId;
  return garment;
}

std::vector<std::shared_ptr<Item>> CreateItems(const std::vector<ItemInstanceData>& inventory) {
  std::vector<std::shared_ptr<Item>> items;
  for (const ItemInstanceData& owned : inventory)
    if (std::shared_ptr<Item> item = CreateItem(owned)) items.push_back(std::move(item));
  return items;
}

namespace {
struct CustomData {
  std::string DropGroup;
  std::optional<::Gender> Gender;
  DESCRIBE(CustomData, Nothing, FIELDS(DropGroup, Gender))
};
}  // namespace

std::shared_ptr<const ItemDef> CreateItemDef(const ItemDefinition& item) {
  bool isGarment = item.ItemClass == "Garment", isHair = item.ItemClass == "Hair", isEyebrows = item.ItemClass == "Eyebrows";
  if (!isGarment && !isHair && !isEyebrows) return nullptr;

  CustomData custom;
  Findings wrong = ReadJson(item.CustomData, custom);
  if (!custom.Gender || NameOf(*custom.Gender).empty()) {
    LogWarning("Catalog: {} has no gender and is left out. {}", item.ItemId, wrong.Text());
    return nullptr;
  }
  if (isHair) return std::make_shared<HairDef>(item.ItemId, *custom.Gender);
  if (isEyebrows) return std::make_shared<EyebrowsDef>(item.ItemId, *custom.Gender);
  return std::make_shared<GarmentDef>(item.ItemId, *custom.Gender, custom.DropGroup);
}

Catalog CreateCatalog(const std::vector<ItemDefinition>& onlineItems) {
  Catalog catalog;
  for (const ItemDefinition& item : onlineItems)
    if (std::shared_ptr<const ItemDef> def = CreateItemDef(item)) catalog.Items.push_back(std::move(def));
  return catalog;
}

std::shared_ptr<const TrainerItem> GetItemDef(std::string_view itemId) {
  const auto& items = GameDataManager::Instance().ItemDefs;
  auto found = std::ranges::find_if(items, [&](auto& item) { return item->GetId() == itemId; });
  return found == items.end() ? nullptr : *found;
}

Task<Icon> GetThumbnailForProduct(std::shared_ptr<const Product> product) {
  auto* single = dynamic_cast<const SingleItem*>(product.get());
  std::shared_ptr<const TrainerItem> item = single ? GetItemDef(single->ItemId) : nullptr;
  return item && item->visualDef ? GetThumbnailForClothing(item->visualDef->Id) : DoneTask(Icon());
}
