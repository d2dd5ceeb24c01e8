#include "game/records/shop/Product.h"

#include <algorithm>

const Price& Product::GetPriceForCurrency(Currency currency) const {
  auto price = std::ranges::find(Prices, currency, &Price::Currency);
  if (price == Prices.end()) throw PriceSelectionException();
  return *price;
}

const Price& Product::GetUsualPrice() const {
  if (Prices.empty()) throw PriceSelectionException();
  auto gold = std::ranges::find(Prices, Currency::GOLD, &Price::Currency);
  return gold == Prices.end() ? Prices[0] : *gold;
}

const JsonChoices& ShopContentsSerializerSettings() {
  static const JsonTypes types =
      JsonTypes().Add<ShopContents>("ShopContents").Add<Product, SingleItem>("SingleItem").Add<Price>("Price");
  static const JsonChoices choices{.types = &types, .typeOnAll = true};
  return choices;
}
