#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Signal.h"

/// What the phone's store says of a product. Prices are whole hundredths: fractions of a cent would get lost.
struct StoreProduct {
  std::string id;         // a catalog item's, in lower case
  std::string priceText;  // in the buyer's language: "4,99 €"
  std::string isoCurrency;
  int64_t price = 0;  // in hundredths
};

/// Paid, and brought again at every start until it is confirmed.
struct StorePurchase {
  std::string productId;
  std::string transactionId;
  std::string account;  // of the game, for which it was bought
  std::string receipt;
};

/// The phone's own store, where real money is paid.
class IPhoneStore {
 public:
  virtual ~IPhoneStore() = default;

  /// Later calls do nothing.
  virtual void Initialize() = 0;
  virtual bool IsInitialized() const = 0;
  Signal<> initialized;
  /// None for a product that the store doesn't know, or before it is ready.
  virtual std::optional<StoreProduct> Product(std::string_view id) const = 0;
  /// The store asks the player; one of the next two tells how it ended.
  virtual void Buy(std::string productId, std::string account) = 0;
  Signal<StorePurchase> purchased;         // at any time, also for purchases of former runs
  Signal<std::string, bool> notPurchased;  // product, and whether the player has cancelled it
  /// Only once the backend has granted what was paid for.
  virtual void Confirm(const std::string& transactionId) = 0;
};

/// Under each order of the store's stand-in: so the local world knows that it was paid there.
std::string SealOfOrder(std::string_view order);
