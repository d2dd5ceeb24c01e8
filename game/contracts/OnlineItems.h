#pragma once
// Items as the backend stores them. Members are named as in its JSON.
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"

/// An item that a player owns.
struct ItemInstanceData {
  std::string CatalogVersion;
  std::map<std::string, std::string> CustomData;
  std::string DisplayName;
  std::string ItemClass;
  std::string ItemId;
  std::string ItemInstanceId;
  std::optional<DateTime> PurchaseDate;
  DESCRIBE(ItemInstanceData, Nothing,
           FIELDS(CatalogVersion, CustomData, DisplayName, ItemClass, ItemId, ItemInstanceId, PurchaseDate))
};

struct GetUserInventoryResponse {
  std::string PlayerId;
  std::map<std::string, int> Currencies;  // balances by the currency's code
  std::vector<ItemInstanceData> Items;
  DESCRIBE(GetUserInventoryResponse, Nothing, FIELDS(PlayerId, Currencies, Items))
};

struct ConsumableDefinition {
  std::optional<uint32_t> UsageCount;
  std::optional<uint32_t> UsagePeriod;  // in seconds
  DESCRIBE(ConsumableDefinition, Nothing, FIELDS(UsageCount, UsagePeriod))
};

struct ItemBundleInfo {
  std::vector<std::string> BundledItems;
  std::vector<std::string> BundledResultTables;
  std::map<std::string, uint32_t> BundledVirtualCurrencies;
  DESCRIBE(ItemBundleInfo, Nothing, FIELDS(BundledItems, BundledResultTables, BundledVirtualCurrencies))
};

/// What the catalog says about an item. The cached catalog stores this, too.
struct ItemDefinition {
  std::string ItemId;
  std::string CustomData;  // as JSON
  std::string Description;
  std::string DisplayName;
  std::string ItemClass;
  bool IsTradable = false;
  bool IsStackable = false;
  std::string CatalogVersion;
  std::map<std::string, uint32_t> VirtualCurrencyPrices;  // by the currency's code; real money is in hundredths
  std::map<std::string, uint32_t> RealCurrencyPrices;
  std::optional<ConsumableDefinition> Consumable;
  std::optional<ItemBundleInfo> Bundle;

  /// Whether it costs neither gold nor gems nor real money.
  bool IsFree() const;
  /// 0 if it isn't sold for this currency.
  uint32_t PriceIn(const std::string& currencyCode) const;
  uint32_t GetBundledCurrency(const std::string& currencyCode) const;
  DESCRIBE(ItemDefinition, Nothing,
           FIELDS(ItemId, CustomData, Description, DisplayName, ItemClass, IsTradable, IsStackable, CatalogVersion,
                  VirtualCurrencyPrices, RealCurrencyPrices, Consumable, Bundle))
};

struct GetItemDefinitionsResponse {
  std::vector<ItemDefinition> Items;
  DESCRIBE(GetItemDefinitionsResponse, Nothing, FIELDS(Items))
};

/// A catalog as a file, as the backend exports it.
struct CatalogExported {
  std::string CatalogVersion;
  std::vector<ItemDefinition> Catalog;
  Json DropTables;
  DESCRIBE(CatalogExported, Nothing, FIELDS(CatalogVersion, Catalog, DropTables))
};
