#pragma once
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/ITrainerServices.h"
#include "game/records/shop/PlayerActions.h"
#include "game/services/PaidService.h"

/// All that the backend does for the trainer's looks.
class TrainerServices : public PaidService, public IShopService, public IBodyLabService, public ICharacterDataService {
 public:
  using Interfaces = Implements<IShopService, IBodyLabService, ICharacterDataService>;
  Task<ShopContents> GetShopContents(std::string shopId) override;
  Task<> Purchase(std::string shopId, const ShoppingCart& cart) override;
  Task<> PurchaseBodyChange(BodyChange change) override;
  Task<> SaveTrainerInitialConfig(CharacterConfig look, std::string name) override;

 private:
  /// The answer to such a request brings new balances, and what was bought.
  Task<> Buy(std::string function, Json request);
  Task<> BuyProducts(Json order, ShopPurchaseEventArgs told);
  DESCRIBE(TrainerServices, PaidService)
};

/// Doesn't tell the listeners of the player's data. What is there already doesn't come twice.
void ApplyToUser(UserData& userData, const PlayerActionList& actions);
