#include "game/records/shop/ShoppingCart.h"

#include <algorithm>

#include "engine/base/Find.h"
#include "engine/base/Number.h"

void TotalPrice::Add(const Price& price) {
  uint32_t& sum = m_prices[price.Currency];
  sum = SaturateAdd(sum, price.Amount);
}

uint32_t TotalPrice::operator[](Currency currency) const { return ValueOr(m_prices, currency); }

void ShoppingCart::AddProduct(std::shared_ptr<const Product> product) {
  Currency chosen = product->Prices.empty() ? Currency::GOLD : product->GetUsualPrice().Currency;
  m_products.push_back(std::make_shared<ShoppingCartProduct>(ShoppingCartProduct{std::move(product), true, chosen}));
  ShoppingCartChangedEvent();
}

void ShoppingCart::RemoveProduct(const Product& product, bool generateEvent) {
  std::string id = product.Id;  // a copy, as the product may be destroyed with its entry
  std::erase_if(m_products, [&](const Entry& entry) { return entry->Product->Id == id; });
  if (generateEvent) ShoppingCartChangedEvent();
}

void ShoppingCart::Clear() {
  m_products.clear();
  ShoppingCartChangedEvent();
}

bool ShoppingCart::ContainsProduct(std::string_view productId) const {
  return std::ranges::any_of(m_products, [&](const Entry& entry) { return entry->Product->Id == productId; });
}

void ShoppingCart::SetProductConfirmationStatus(const Entry& entry, bool confirmed) {
  entry->Confirmed = confirmed;
  ProductStateChangedEvent(entry);
}

TotalPrice ShoppingCart::GetTotalPrice() const {
  TotalPrice total;
  for (const Entry& entry : m_products)
    if (entry->Confirmed) total.Add(entry->GetChosenPrice());
  return total;
}
