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
  bool MayBePaid = false;    // then it comes by itself: see IAPManager::Arrived
  bool IsCancelled = false;  // by the player
  /// Empty after a success: an earlier attempt whose answer got lost has granted it, and only the inventory tells what it was.
  std::vector<ItemInstanceData> GrantedItems = {};
};

/// Sells for real money. Whatever the store brings is turned into goods at the backend first and confirmed to the store after
/// that, so that it comes again until both have happened: nothing that was paid gets lost, and nothing is handed out twice.
class IAPManager : public Owner {
 public:
  /// To the store, for the whole run.
  void Listen();
  /// After every login. The store brings what was paid in earlier runs; what it has brought already is redeemed.
  void Begin();
  bool IsInitialized() const { return m_store->IsInitialized(); }
  /// A purchase is under way, whose buyer still waits for it.
  bool IsBusy() const { return m_buying && m_buying->buyer; }
  /// Asks the player in the store's own window. One at a time: a second one fails at once. Once the buyer has ended, what comes
  /// is for `Arrived`.
  Task<IAPManagerResult> PurchaseProduct(std::string productId, Ref<Owner> buyer);
  /// Paid, with nobody waiting for it, and the player's at the backend by now. The items are those of the result above.
  Signal<std::vector<ItemInstanceData>> Arrived;

  double secondsToPay = 180;  // then the game goes on; what is paid later arrives later

 private:
  using Items = std::vector<ItemInstanceData>;
  struct Buying {
    std::string productId;
    Ref<Owner> buyer;
    Completion<IAPManagerResult> result;
    std::string transactionId = {};  // once the store has brought it
  };
  void Receive(StorePurchase purchase);
  /// Tries again what fails.
  Task<> RedeemAll();
  bool HasToRedeem() const;
  Task<> Redeem(StorePurchase purchase);
  /// None while the backend hasn't granted it.
  Task<std::optional<Items>> Validate(StorePurchase purchase);
  void Answer(IAPManagerResult result);

  std::optional<Buying> m_buying;
  std::map<std::string, StorePurchase> m_waiting;  // paid and not redeemed yet, by transaction
  std::set<std::string> m_redeemed;                // transactions of this run
  Turns m_turns;
  Latest m_rounds;
  Ref<IPhoneStore> m_store;
  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  DESCRIBE(IAPManager, Nothing, INJECTED(m_store, m_onlineService, m_userData))
};
