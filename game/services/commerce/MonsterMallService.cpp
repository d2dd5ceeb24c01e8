#include "game/services/commerce/MonsterMallService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/base/Waits.h"
#include "engine/device/Prefs.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IRegistration.h"
#include "game/data/GameDataLookups.h"
#include "game/data/ShopElements.h"

namespace {
constexpr double secondsBetweenFetches = 10, secondsToTake = 15;
}  // namespace

// --- The shop ---

Task<> MonsterMallService::Initialize() {
  if (m_userData->IsInTheTutorial()) co_return;
  m_purchases->Arrived.Disconnect(this);
  m_purchases->Arrived.Connect(this, [this](Items items) { AddArrived(std::move(items)).Forget(); });
  m_purchases->Begin();
  co_await Fetch();
}

Task<> MonsterMallService::Fetch() {
  if (m_request.task().Done()) m_request = {};
  m_isFetching = true;
  m_nextFetch = Time().real + secondsBetweenFetches;
  return FetchSafely(m_request);
}

Task<> MonsterMallService::FetchSafely(Completion<std::shared_ptr<Shop>> request) {
  ShopResponse answer;
  LogInfo("Starting to request shop");
  try {
    answer = co_await m_socialClientService->RequestShopAsync();
  } catch (const std::runtime_error& failure) {
    LogWarning("[ShopController] - RequestShop failed: {}", failure.what());
  }
  m_isFetching = false;
  if (answer.Shop && (m_userData->isAnonymousLogin || Prefs().Has(AddressGemsKey(m_userData->PlayerId))))
    AddRegistration(*answer.Shop);
  if (answer.Shop) m_shop = answer.Shop;  // otherwise the old shop stays, which is better than none
  request.Set(m_shop);
  if (!answer.success) co_return;
  LogInfo("Shop received from social");
  ShopReceivedEvent(m_shop);
}

void MonsterMallService::AddRegistration(Shop& shop) const {
  auto offers = std::ranges::find(shop.Children, "OffersTabLabel", [](auto& tab) { return tab->Name; });
  if (offers == shop.Children.end()) {
    offers = shop.Children.insert(shop.Children.begin(), std::make_shared<Element>());
    (*offers)->Name = "OffersTabLabel";
  }
  (*offers)->Children.insert((*offers)->Children.begin(), std::make_shared<RegistrationOffer>());
}

void MonsterMallService::Update() {
  if (!m_shop || m_isFetching || Time().real < m_nextFetch) return;
  auto expired = std::ranges::find_if(m_shop->Children, [](auto& section) { return IsExpired(*section); });
  if (expired == m_shop->Children.end()) return;
  ShopElementExpiredEvent(*expired);
  Fetch().Forget();
}

// --- Purchases ---

Task<OnlineAnswer<PurchaseShopItemResponse>> MonsterMallService::Order(CustomData wanted) {
  PurchaseShopItemResponse answer = co_await m_socialClientService->PurchaseShopItemAsync(WriteJson(wanted).Text());
  co_return Succeeded(std::move(answer));
}

MonsterMallService::Result MonsterMallService::BuyItemAsync(CustomData customData, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  auto paying = Pay(Order(customData), [=, this](const PurchaseShopItemResponse& answer) {
    if (answer.success) Apply(answer.purchaseResultData, customData, instigator);
    return answer.success;
  });
  OnlineAnswer<PurchaseShopItemResponse> answer = co_await paying;
  if (!answer.result.success) {
    Fetch().Forget();  // the item may not be on sale any more
    throw MonsterMallException("[ShopController] - RequestBuy failed");
  }
  Celebrate(answer.result.purchaseResultData.grantedItems, instigator);
  co_return ShopServicePurchaseResult{true, answer.result.purchaseResultData.experienceGained};
}

MonsterMallService::Result MonsterMallService::BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  co_await PayInStore(itemId, instigator);
  if (!HasOptedOutOfAnalytics())
    m_onlineService->WritePlayerEvent("player_shop_gems_purchased", Json::Object({{"ItemId", itemId}})).Forget();
  co_return ShopServicePurchaseResult{true, {}};
}

MonsterMallService::Result MonsterMallService::BuyRealMoneyItemAsync(CustomData customData, int price, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  const ItemDefinition* ticket = TicketFor(price);
  if (!ticket)
    throw MonsterMallException(
        fmt::format("[ShopController - BuyRMItem] - RM ticket def not found in catalog for price: {}", price));
  if (!HasTicket(ticket->ItemId)) co_await PayInStore(ticket->ItemId, instigator);
  try {
    ShopServicePurchaseResult result = co_await BuyItemAsync(customData, instigator);
    co_return result;
  } catch (MonsterMallException& refused) {
    refused.LocalizableMessage = "mall_paid_waits";  // the player keeps the ticket for another attempt
    throw;
  }
}

Task<> MonsterMallService::PayInStore(std::string itemId, Ref<Object> instigator) {
  if (!m_purchases->IsInitialized()) throw MonsterMallException("IAP unavailable");
  if (m_purchases->IsBusy()) throw MonsterMallException("the last purchase isn't over", "mall_busy");
  IAPManagerResult paid = co_await m_purchases->PurchaseProduct(ToLower(itemId), this);
  if (paid.MayBePaid) throw MonsterMallItemNotGrantedException(itemId + " isn't granted yet");
  if (paid.IsCancelled) throw MonsterMallException(itemId + " was cancelled", "mall_cancelled");
  if (!paid.Success) throw MonsterMallException("[ShopController - BuyRMItem] - failed to buy " + itemId + " in IAP");
  auto isIt = [&](const ItemInstanceData& item) { return Iequals(item.ItemId, itemId); };
  bool isGranted = paid.GrantedItems.empty() || std::ranges::any_of(paid.GrantedItems, isIt);
  Task<> taking = AddPaid(paid.GrantedItems, instigator);
  double limit = Time().real + secondsToTake;
  co_await Until([taking, limit] { return taking.Done() || Time().real >= limit; });
  if (!isGranted || !taking.Done())
    throw MonsterMallItemNotGrantedException("Google play receipt validated, but item " + itemId + " not granted");
}

Task<> MonsterMallService::AddArrived(Items items) {
  co_await AddPaid(std::move(items), {});
  PurchaseArrivedEvent();
}

Task<> MonsterMallService::AddPaid(Items items, Ref<Object> instigator) {
  while (items.empty()) {
    co_await RealSeconds(1);  // gives the backend time to add the items to the inventory
    OnlineAnswer<GetUserInventoryResponse> owned = co_await m_onlineService->ClientGetUserInventory(m_userData->PlayerId);
    items = std::move(owned.result.Items);
  }
  PurchaseResultData result;
  for (const ItemInstanceData& item : items)
    if ((item.ItemClass == "Ticket" || item.ItemClass == "Bundle") && !m_userData->CountedGoods.contains(item.ItemInstanceId))
      result.grantedItems.push_back(item);
  if (result.grantedItems.empty()) co_return;
  Apply(result, {}, instigator);
  m_userData->OnUpdatePlayerData();
  Celebrate(result.grantedItems, instigator);
  m_renewal->Renew().Forget();  // nobody knows whether the present balance already contained this
}

bool MonsterMallService::HasTicket(std::string_view ticket) const {
  return std::ranges::any_of(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, ticket); });
}
