#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Signal.h"

/// What the phone's store says about a product. The price is a whole number, as a float could lose a cent.
struct StoreProduct {
  std::string id;         // the item's id in the catalog, in lower case
  std::string priceText;  // in the player's language: "4,99 €"
  std::string isoCurrency;
  int64_t price = 0;  // in hundredths, as in cents
};

/// Something that was paid for. The store sends it again at each start until Confirm() is called.
struct StorePurchase {
  std::string productId;
  std::string transactionId;
  std::string account;  // the player of the game for whom it was bought
  std::string receipt;
};

/// The phone's own store, in which players pay with real money.
class IPhoneStore {
 public:
  virtual ~IPhoneStore() = default;

  /// Only the first call has an effect.
  virtual void Initialize() = 0;
  virtual bool IsInitialized() const = 0;
  Signal<> initialized;
  /// Empty if the store doesn't know the product, or isn't ready yet.
  virtual std::optional<StoreProduct> Product(std::string_view id) const = 0;
  /// Lets the store ask the player to pay. Either `purchased` or `notPurchased` tells the result.
  virtual void Buy(std::string productId, std::string account) = 0;
  Signal<StorePurchase> purchased;         // may come at any time, also for purchases in earlier runs
  Signal<std::string, bool> notPurchased;  // the product, and whether the player has cancelled the purchase
  /// Only call this after the backend has given the player what was paid for.
  virtual void Confirm(const std::string& transactionId) = 0;
};

/// The stand-in for a store signs its orders with this, so that the local backend accepts only those.
std::string SealOfOrder(std::string_view order);
