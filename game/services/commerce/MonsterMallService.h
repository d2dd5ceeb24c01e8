#pragma once
#include "game/contracts/IMonsterMallService.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserDataParseService.h"
#include "game/services/commerce/IAPManager.h"

/// Goods and offers by their own end, everything else with the first of its children.
bool IsExpired(const Element& element);

class MonsterMallService : public Owner, public IMonsterMallService {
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
  /// What a ticket was bought for, kept on the device until that is the player's.
  struct Wish {
    std::string player, ticket;
    CustomData request;
    DESCRIBE(Wish, Nothing, FIELDS(player, ticket, request))
  };
  Task<> Fetch();
  Task<> FetchSafely(Completion<std::shared_ptr<Shop>> request);
  void AddRegistration(Shop& shop) const;
  void TakeArrived(const std::vector<ItemInstanceData>& items);
  Task<> FinishWish();
  Task<> PayTicket(std::string ticket);
  bool HasTicket(const std::string& ticket) const;

  void Apply(const PurchaseResultData& result, Ref<Object> instigator);
  /// Gives the chest's instance id, if it is one.
  std::string Take(const ItemInstanceData& granted, Vec3 place);
  void TakeCurrencies(const ItemDefinition& bundle, Vec3 place);
  void Feed(const std::string& race, int candy);

  Completion<std::shared_ptr<Shop>> m_request;  // the newest; the first answers those who asked before it, too
  bool m_isFetching = false;
  double m_nextFetch = 0;  // real time: an element that stays expired isn't asked for in every frame
  std::shared_ptr<Shop> m_shop;
  Ref<UserData> m_userData;
  Ref<ISocialClientService> m_socialClientService;
  Ref<IRewardEventQueue> m_rewardEventQueue;
  Ref<IOnlineService> m_onlineService;
  Ref<IUserDataParseService> m_userDataParseService;
  Ref<IAPManager> m_purchases;
  DESCRIBE(MonsterMallService, Nothing,
           INJECTED(m_userData, m_socialClientService, m_rewardEventQueue, m_onlineService, m_userDataParseService, m_purchases))
};
