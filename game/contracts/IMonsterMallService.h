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
  std::map<std::string, int> ExperienceGained;  // by monster race
};

/// A purchase has failed; what() is for the log.
struct MonsterMallException : std::runtime_error {
  explicit MonsterMallException(const std::string& reason, std::string message = "purchase_error")
      : std::runtime_error(reason), LocalizableMessage(std::move(message)) {}
  std::string LocalizableMessage;  // key of the text to show
};
/// The store took the money, and the item wasn't granted.
struct MonsterMallItemNotGrantedException : MonsterMallException {
  using MonsterMallException::MonsterMallException;
};

/// The shop whose contents the social server decides. During the tutorial it fetches nothing, and purchases don't succeed.
/// A failed purchase fails its task, mostly with a MonsterMallException. The instigator is the tile that was pressed: rewards
/// start there.
class IMonsterMallService {
 public:
  using CustomData = std::map<std::string, std::string>;
  virtual ~IMonsterMallService() = default;

  Signal<std::shared_ptr<Shop>> ShopReceivedEvent;
  /// After the player's data has changed: the instance ids of the chests that came with it, and the instigator.
  Signal<std::vector<std::string>, Ref<Object>> PurchaseAppliedEvent;
  Signal<std::shared_ptr<Element>> ShopElementExpiredEvent;  // a new shop is on its way
  Signal<> PurchaseArrivedEvent;                             // real money that was paid earlier has become the player's only now

  /// Fetches the shop.
  virtual Task<> Initialize() = 0;
  /// Waits for the fetch under way; may give none.
  virtual Task<std::shared_ptr<Shop>> GetShop() = 0;
  /// Gems for real money.
  virtual Task<ShopServicePurchaseResult> BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator) = 0;
  /// For gold or gems.
  virtual Task<ShopServicePurchaseResult> BuyItemAsync(CustomData customData, Ref<Object> instigator) = 0;
  /// `price` in hundredths.
  virtual Task<ShopServicePurchaseResult> BuyRealMoneyItemAsync(CustomData customData, int price, Ref<Object> instigator) = 0;
  /// Once a frame.
  virtual void Update() = 0;
};
