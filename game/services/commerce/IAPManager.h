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
  bool MayBePaid = false;    // then the goods arrive later: see IAPManager::Arrived
  bool IsCancelled = false;  // the player has cancelled the purchase
  /// May be empty after a success: then an earlier attempt has granted the items, but its answer was lost. The inventory has
  /// them.
  std::vector<ItemInstanceData> GrantedItems = {};
};

/// Sells things for real money. The backend first grants what was paid for, and only then the purchase is confirmed to the store.
/// Until then, the store sends it again at each start. So nothing that was paid for is lost, and nothing is granted twice.
class IAPManager : public Owner {
 public:
  /// Begins to listen to the store, for the whole run.
  void Listen();
  /// Call this after each login. The store sends what was paid in earlier runs, and the backend grants whatever it hasn't granted
  /// yet.
  void Begin();
  bool IsInitialized() const { return m_store->IsInitialized(); }
  /// Whether a purchase hasn't ended, and somebody still waits for it.
  bool IsBusy() const { return m_buying && m_buying->buyer; }
  /// Opens the store's own window. If another purchase hasn't ended, this one fails at once. If `buyer` is destroyed before the
  /// end, `Arrived` tells what was bought.
  Task<IAPManagerResult> PurchaseProduct(std::string productId, Ref<Owner> buyer);
  /// The backend has granted something for which nobody waits any more. The items are the same as IAPManagerResult::GrantedItems.
  Signal<std::vector<ItemInstanceData>> Arrived;

  double secondsToPay = 180;  // after this time the game goes on, and a later payment is reported by `Arrived`

 private:
  using Items = std::vector<ItemInstanceData>;
  struct Buying {
    std::string productId;
    Ref<Owner> buyer;
    Completion<IAPManagerResult> result;
    std::string transactionId = {};  // empty until the store has sent the purchase
  };
  void Receive(StorePurchase purchase);
  /// Lets the backend grant all purchases, and repeats what fails.
  Task<> RedeemAll();
  bool HasToRedeem() const;
  Task<> Redeem(StorePurchase purchase);
  /// Empty if the backend hasn't granted it yet.
  Task<std::optional<Items>> Validate(StorePurchase purchase);
  void Answer(IAPManagerResult result);

  std::optional<Buying> m_buying;
  std::map<std::string, StorePurchase> m_waiting;  // paid, but not granted yet; by the transaction's id
  std::set<std::string> m_redeemed;                // the ids of all transactions that were granted in this run
  Turns m_turns;
  Latest m_rounds;
  Ref<IPhoneStore> m_store;
  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  DESCRIBE(IAPManager, Nothing, INJECTED(m_store, m_onlineService, m_userData))
};
