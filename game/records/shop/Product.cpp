#include "game/records/shop/Product.h"

#include <algorithm>

const Price& Product::GetPriceForCurrency(Currency currency) const {
  auto price = std::ranges::find(Prices, currency, &Price::Currency);
  if (price == Prices.end()) throw PriceSelectionException();
  return *price;
}

const JsonChoices& ShopContentsSerializerSettings() {
  static const JsonTypes types =
      JsonTypes().Add<ShopContents>("ShopContents").Add<Product, SingleItem>("SingleItem").Add<Price>("Price");
  static const JsonChoices choices{.types = &types, .typeOnAll = true};
  return choices;
}
