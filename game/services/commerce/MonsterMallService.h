#pragma once
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/contracts/ISocialClientService.h"
#include "game/services/PaidService.h"
#include "game/services/commerce/IAPManager.h"

class MonsterMallService : public PaidService, public IMonsterMallService {
 public:
  using Interfaces = Implements<IMonsterMallService>;
  using Result = Task<ShopServicePurchaseResult>;

  Task<> Initialize() override;
  Task<std::shared_ptr<Shop>> GetShop() override { return m_request.task(); }
  Result BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator) override;
  Result BuyItemAsync(CustomData customData, Ref<Object> instigator) override;
  Result BuyRealMoneyItemAsync(CustomData customData, int price, Ref<Object> instigator) override;
  void Update() override;

 private:
  using Items = std::vector<ItemInstanceData>;
  Task<> Fetch();
  Task<> FetchSafely(Completion<std::shared_ptr<Shop>> request);
  void AddRegistration(Shop& shop) const;

  /// Throws if the connection is lost, which the game tells the player by itself.
  Task<OnlineAnswer<PurchaseShopItemResponse>> Order(CustomData wanted);
  /// Lets the player pay in the phone's store, and adds what was bought. Throws unless it was granted.
  Task<> PayInStore(std::string itemId, Ref<Object> instigator);
  /// Adds what was paid for earlier, but was granted only now.
  Task<> AddArrived(Items items);
  /// Adds those items that the player's data doesn't have yet. If there are no items, it takes those in the backend's inventory.
  Task<> AddPaid(Items items, Ref<Object> instigator);
  bool HasTicket(std::string_view ticket) const;

  // These apply a purchase to the player's data. They are in MallPurchases.cpp.
  void Apply(const PurchaseResultData& result, const CustomData& request, Ref<Object> instigator);
  void AddGranted(const ItemInstanceData& granted, Vec3 place);
  void AddCurrencies(const ItemDefinition& bundle, Vec3 place);
  void RemoveRevoked(const ItemInstanceData& ticket);
  void Feed(const std::string& race, int candy, const CustomData& request);
  /// Sends PurchaseAppliedEvent with the new chests.
  void Celebrate(const std::vector<ItemInstanceData>& granted, Ref<Object> instigator);
  /// Finds the candy that was bought for a race. Null if the shop doesn't have it any more.
  const ShopItem* CandyIn(const CustomData& request, const std::string& race) const;

  Completion<std::shared_ptr<Shop>> m_request;  // the newest request; its answer also counts for those who have asked earlier
  bool m_isFetching = false;
  double m_nextFetch = 0;  // real time; without this pause, an expired element would be fetched again in every frame
  std::shared_ptr<Shop> m_shop;
  Ref<ISocialClientService> m_socialClientService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IUserDataParseService> m_userDataParseService;
  Ref<IAPManager> m_purchases;
  DESCRIBE(MonsterMallService, PaidService,
           INJECTED(m_socialClientService, m_rewardEventQueue, m_userDataParseService, m_purchases))
};
