#pragma once
// What the trainer's shops sell. Named like the backend's data.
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

/// A product has no price in the currency that was asked for.
struct PriceSelectionException : std::runtime_error {
  PriceSelectionException() : std::runtime_error("the product has no price in this currency") {}
};

struct Product {
  std::vector<Price> Prices;  // of two in one currency the first counts
  std::string Id;
  std::vector<std::string> Categories;
  std::string Tag;

  virtual ~Product() = default;
  virtual std::string GetLocalizableName() const = 0;
  const Price& GetPriceForCurrency(Currency currency) const;
  /// In gold, unless it can't be had for that.
  const Price& GetUsualPrice() const;
  DESCRIBE(Product, Nothing, FIELDS(Prices, Id, Categories, Tag))
};

/// One item of the catalog.
struct SingleItem : Product {
  std::string ItemId;
  std::string GetLocalizableName() const override { return ItemId; }
  DESCRIBE(SingleItem, Product, FIELDS(ItemId))
};

/// A shop's products never change once they were read.
struct ShopContents {
  std::vector<std::shared_ptr<Product>> Products;
  DESCRIBE(ShopContents, Nothing, FIELDS(Products))
};

/// How shop contents are read and written everywhere: each object names its class, and only these classes are allowed.
const JsonChoices& ShopContentsSerializerSettings();
