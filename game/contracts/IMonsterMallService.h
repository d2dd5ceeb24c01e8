#pragma once
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/Task.h"
#include "game/records/shop/Shop.h"

class Object;

struct ShopServicePurchaseResult {
  bool Success = false;
  std::map<std::string, int> ExperienceGained;  // by the race of the monsters
};

/// A purchase has failed. what() is only for the log.
struct MonsterMallException : std::runtime_error {
  explicit MonsterMallException(const std::string& reason, std::string message = "purchase_error")
      : std::runtime_error(reason), LocalizableMessage(std::move(message)) {}
  std::string LocalizableMessage;  // the key of the text that the player sees
};
/// The store has taken the money, but the player hasn't got the item.
struct MonsterMallItemNotGrantedException : MonsterMallException {
  using MonsterMallException::MonsterMallException;
};

/// The shop whose goods the social server chooses. During the tutorial nothing can be bought. If a purchase fails, its task
/// throws, mostly a MonsterMallException. `instigator` is the tile that the player has pressed; the effects of rewards begin
/// there.
class IMonsterMallService {
 public:
  using CustomData = std::map<std::string, std::string>;
  virtual ~IMonsterMallService() = default;

  Signal<std::shared_ptr<Shop>> ShopReceivedEvent;
  /// A purchase has changed the player's data. Sends the instance ids of new chests, and the instigator.
  Signal<std::vector<std::string>, Ref<Object>> PurchaseAppliedEvent;
  Signal<std::shared_ptr<Element>> ShopElementExpiredEvent;  // a new shop is already being fetched
  Signal<> PurchaseArrivedEvent;                             // something that was paid for earlier has arrived

  /// Fetches the shop from the server.
  virtual Task<> Initialize() = 0;
  /// Waits until the shop has been fetched. Null if that has failed.
  virtual Task<std::shared_ptr<Shop>> GetShop() = 0;
  /// Buys gems with real money.
  virtual Task<ShopServicePurchaseResult> BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator) = 0;
  /// Buys something with gold or gems.
  virtual Task<ShopServicePurchaseResult> BuyItemAsync(CustomData customData, Ref<Object> instigator) = 0;
  /// Buys something else with real money. `price` is in hundredths, as in cents.
  virtual Task<ShopServicePurchaseResult> BuyRealMoneyItemAsync(CustomData customData, int price, Ref<Object> instigator) = 0;
  /// Call this in each frame.
  virtual void Update() = 0;
};
