#pragma once
#include <map>
#include <optional>
#include <set>

#include "engine/base/Threads.h"
#include "engine/base/Turns.h"
#include "game/base/Injector.h"
#include "game/contracts/IOnlineService.h"
#include "game/contracts/IPhoneStore.h"
#include "game/data/UserData.h"

struct IAPManagerResult {
  bool Success = false;
  bool MayBePaid = false;  // then it comes by itself: see IAPManager::Arrived
  std::vector<ItemInstanceData> GrantedItems = {};
};

/// Sells for real money. Whatever the store brings is turned into goods at the backend first and confirmed to the store after
/// that, so that it comes again until both have happened: nothing that was paid gets lost, and nothing is handed out twice.
class IAPManager : public Owner {
 public:
  /// From the start of the game: the store brings what was paid in an earlier run before anybody has logged in.
  void Listen();
  /// After every login. Redeems what the store has brought meanwhile.
  void Begin();
  bool IsInitialized() const { return m_store->IsInitialized(); }
  /// Asks the player in the store's own window. One at a time: a second one fails at once.
  Task<IAPManagerResult> PurchaseProduct(std::string productId);
  /// Paid earlier, and the player's at the backend only now.
  Signal<std::vector<ItemInstanceData>> Arrived;

  double secondsToPay = 180;  // then the game goes on; what is paid later arrives later

 private:
  struct Buying {
    std::string productId;
    Completion<IAPManagerResult> result;
  };
  void Take(StorePurchase purchase);
  Task<> Redeem(std::string transactionId);
  /// The account that paid gets it, whoever plays on this device now.
  bool IsOurs(const StorePurchase& purchase) const;
  Task<std::vector<ItemInstanceData>> Validate(StorePurchase purchase);
  /// False when nobody waits for that product.
  bool Answer(const std::string& productId, IAPManagerResult result);

  bool m_hasBegun = false;
  std::optional<Buying> m_buying;
  std::map<std::string, StorePurchase> m_waiting;  // paid and not redeemed yet, by transaction
  std::set<std::string> m_redeemed;                // transactions of this run
  Turns m_turns;
  Ref<IPhoneStore> m_store;
  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  DESCRIBE(IAPManager, Nothing, INJECTED(m_store, m_onlineService, m_userData))
};
