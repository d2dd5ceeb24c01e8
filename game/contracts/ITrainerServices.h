#pragma once
#include "engine/base/Task.h"
#include "game/records/shop/ShoppingCart.h"
#include "game/records/shop/TrainerOrders.h"

/// The backend has refused; nothing has changed.
struct ShopServiceException : std::runtime_error {
  ShopErrorCode code;
  explicit ShopServiceException(const ShopError& error)
      : std::runtime_error(std::string(NameOf(error.Code)) + " : " + error.Message), code(error.Code) {}
};

/// The trainer's shops. Each purchase is charged once, however often its answer gets lost, and the player's data has what it
/// brings before it ends.
class IShopService {
 public:
  virtual ~IShopService() = default;
  virtual Task<ShopContents> GetShopContents(std::string shopId) = 0;
  /// Buys the products that are ticked in the cart.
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
  /// Makes the player's trainer. Fails with CharacterCreationException when the backend refuses.
  virtual Task<> SaveTrainerInitialConfig(CharacterConfig look, std::string name) = 0;
};
