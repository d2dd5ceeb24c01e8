#pragma once
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/ITrainerServices.h"
#include "game/records/shop/PlayerActions.h"
#include "game/services/PaidService.h"

/// Sells clothes and other looks for the trainer, and stores them at the backend.
class TrainerServices : public PaidService, public IShopService, public IBodyLabService, public ICharacterDataService {
 public:
  using Interfaces = Implements<IShopService, IBodyLabService, ICharacterDataService>;
  Task<ShopContents> GetShopContents(std::string shopId) override;
  Task<> Purchase(std::string shopId, const ShoppingCart& cart) override;
  Task<> PurchaseBodyChange(BodyChange change) override;
  Task<> SaveTrainerInitialConfig(CharacterConfig look, std::string name) override;

 private:
  /// Sends a request whose answer has new balances, and what was bought.
  Task<> Buy(std::string function, Json request);
  Task<> BuyProducts(Json order, ShopPurchaseEventArgs told);
  DESCRIBE(TrainerServices, PaidService)
};

/// Applies a purchase to the player's data, without telling its listeners. Items that are already there aren't added again.
void ApplyToUser(UserData& userData, const PlayerActionList& actions);
