#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/Signal.h"
#include "game/records/shop/Product.h"

struct ShoppingCartProduct {
  std::shared_ptr<const ::Product> Product;
  bool Confirmed = true;  // only confirmed entries are paid for
  Currency ChosenCurrency = Currency::GOLD;

  /// Throws PriceSelectionException if the product can't be bought with the chosen currency.
  const Price& GetChosenPrice() const { return Product->GetPriceForCurrency(ChosenCurrency); }
};

/// The sum for each currency, in the order in which they were first added.
class TotalPrice {
 public:
  void Add(const Price& price);
  uint32_t operator[](Currency currency) const;
  auto begin() const { return m_prices.begin(); }
  auto end() const { return m_prices.end(); }

 private:
  OrderedMap<Currency, uint32_t> m_prices;
};

/// What the player is about to buy. The shop's screens share one cart.
class ShoppingCart : public Owner {
 public:
  using Entry = std::shared_ptr<ShoppingCartProduct>;
  Signal<Entry> ProductStateChangedEvent;
  Signal<> ShoppingCartChangedEvent;

  /// Adds a product, to be paid in gold if it has such a price.
  void AddProduct(std::shared_ptr<const Product> product);
  /// Removes all entries with this product's id.
  void RemoveProduct(const Product& product, bool generateEvent);
  void Clear();
  const std::vector<Entry>& GetProducts() const { return m_products; }
  int GetProductCount() const { return int(m_products.size()); }
  bool ContainsProduct(std::string_view productId) const;
  void SetProductConfirmationStatus(const Entry& entry, bool confirmed);
  /// Counts only the confirmed entries.
  TotalPrice GetTotalPrice() const;

 private:
  std::vector<Entry> m_products;
};
