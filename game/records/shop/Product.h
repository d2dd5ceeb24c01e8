#pragma once
// What the trainer's shops sell. Members are named as in the backend's data.
#include <memory>
#include <stdexcept>

#include "engine/base/Json.h"

enum class Currency { GOLD, GEMS };
ENUM(Currency, GOLD, GEMS)

struct Price {
  uint32_t Amount = 0;
  ::Currency Currency = ::Currency::GOLD;
  bool operator==(const Price&) const = default;
  DESCRIBE(Price, Nothing, FIELDS(Amount, Currency))
};

/// The product can't be bought with the chosen currency.
struct PriceSelectionException : std::runtime_error {
  PriceSelectionException() : std::runtime_error("the product has no price in this currency") {}
};

struct Product {
  std::vector<Price> Prices;  // if two are in the same currency, the first one counts
  std::string Id;
  std::vector<std::string> Categories;
  std::string Tag;

  virtual ~Product() = default;
  virtual std::string GetLocalizableName() const = 0;
  const Price& GetPriceForCurrency(Currency currency) const;
  /// The price in gold, or the first one if there is none in gold.
  const Price& GetUsualPrice() const;
  DESCRIBE(Product, Nothing, FIELDS(Prices, Id, Categories, Tag))
};

/// One item of the catalog.
struct SingleItem : Product {
  std::string ItemId;
  std::string GetLocalizableName() const override { return ItemId; }
  DESCRIBE(SingleItem, Product, FIELDS(ItemId))
};

/// The products of a shop. They never change once they have been read.
struct ShopContents {
  std::vector<std::shared_ptr<Product>> Products;
  DESCRIBE(ShopContents, Nothing, FIELDS(Products))
};

/// How shop contents are written as JSON. Each object names its class, and only the classes listed here are accepted.
const JsonChoices& ShopContentsSerializerSettings();
