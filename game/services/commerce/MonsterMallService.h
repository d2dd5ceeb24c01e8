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

  /// Fails with the line, which the game tells by itself.
  Task<OnlineAnswer<PurchaseShopItemResponse>> Order(CustomData wanted);
  /// Has it paid in the phone's store, and takes what that grants. Fails unless that came.
  Task<> PayInStore(std::string itemId, Ref<Object> instigator);
  /// Paid earlier, and here only now.
  Task<> AddArrived(Items items);
  /// Adds of it what the player's data lacks; of nothing in particular, whatever the backend has.
  Task<> AddPaid(Items items, Ref<Object> instigator);
  bool HasTicket(std::string_view ticket) const;

  // What a purchase changes of the player: MallPurchases.cpp.
  void Apply(const PurchaseResultData& result, const CustomData& request, Ref<Object> instigator);
  void AddGranted(const ItemInstanceData& granted, Vec3 place);
  void AddCurrencies(const ItemDefinition& bundle, Vec3 place);
  void RemoveRevoked(const ItemInstanceData& ticket);
  void Feed(const std::string& race, int candy, const CustomData& request);
  /// Tells which chests have come.
  void Celebrate(const std::vector<ItemInstanceData>& granted, Ref<Object> instigator);
  /// What was bought of it; none of an entry that has gone.
  const ShopItem* CandyIn(const CustomData& request, const std::string& race) const;

  Completion<std::shared_ptr<Shop>> m_request;  // the newest; the first answers those who asked before it, too
  bool m_isFetching = false;
  double m_nextFetch = 0;  // real time: an element that stays expired isn't asked for in every frame
  std::shared_ptr<Shop> m_shop;
  Ref<ISocialClientService> m_socialClientService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IUserDataParseService> m_userDataParseService;
  Ref<IAPManager> m_purchases;
  DESCRIBE(MonsterMallService, PaidService,
           INJECTED(m_socialClientService, m_rewardEventQueue, m_userDataParseService, m_purchases))
};
