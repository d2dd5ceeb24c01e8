#pragma once
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/ITrainerServices.h"
#include "game/data/UserData.h"
#include "game/records/shop/PlayerActions.h"
#include "game/services/PossessionsRenewal.h"

/// All that the backend does for the trainer's looks. It does each thing once, however often it is asked: so a question that got
/// no answer is asked again for a while.
class TrainerServices : public Owner, public IShopService, public IBodyLabService, public ICharacterDataService {
 public:
  using Interfaces = Implements<IShopService, IBodyLabService, ICharacterDataService>;
  Task<ShopContents> GetShopContents(std::string shopId) override;
  Task<> Purchase(std::string shopId, const ShoppingCart& cart) override;
  Task<> PurchaseBodyChange(BodyChange change) override;
  Task<> SaveTrainerInitialConfig(CharacterConfig look, std::string name) override;

 private:
  template <class TResult, class TParam> Task<TResult> Ask(std::string function, TParam parameter);
  /// What the answer brings is the player's. Without one that can be read, what the player has is asked for anew.
  template <class TResponse> Task<> Take(Task<TResponse> asked);
  Task<> Buy(PurchaseOrderRequest order, ShopPurchaseEventArgs told);
  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  Ref<PossessionsRenewal> m_renewal;
  DESCRIBE(TrainerServices, Nothing, INJECTED(m_onlineService, m_userData, m_renewal))
};

/// Doesn't tell the listeners of the player's data. What is there already doesn't come twice.
void ApplyToUser(UserData& userData, const PlayerActionList& actions);
