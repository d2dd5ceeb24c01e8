#pragma once
#include "engine/base/Task.h"
#include "game/records/shop/ShoppingCart.h"
#include "game/records/shop/TrainerOrders.h"

/// The backend has refused, and nothing has changed.
struct ShopServiceException : std::runtime_error {
  ShopErrorCode code;
  explicit ShopServiceException(const ShopError& error)
      : std::runtime_error(std::string(NameOf(error.Code)) + " : " + error.Message), code(error.Code) {}
};

/// The trainer's shops. Each purchase is only paid once, even if the backend's answer is lost. When a task ends, the player's
/// data is up to date.
class IShopService {
 public:
  virtual ~IShopService() = default;
  virtual Task<ShopContents> GetShopContents(std::string shopId) = 0;
  /// Buys those products in the cart that are confirmed.
  virtual Task<> Purchase(std::string shopId, const ShoppingCart& cart) = 0;
};

class IBodyLabService {
 public:
  virtual ~IBodyLabService() = default;
  virtual Task<> PurchaseBodyChange(BodyChange change) = 0;
};

struct CharacterCreationException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class ICharacterDataService {
 public:
  virtual ~ICharacterDataService() = default;
  /// Creates the player's trainer. Throws CharacterCreationException if the backend refuses.
  virtual Task<> SaveTrainerInitialConfig(CharacterConfig look, std::string name) = 0;
};
