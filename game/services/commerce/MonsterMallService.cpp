#include "game/services/commerce/MonsterMallService.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/base/Waits.h"
#include "engine/device/Prefs.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameEvents.h"
#include "game/data/GameDataManager.h"

namespace {
constexpr const char* wishKey = "MallWish";
constexpr double secondsBetweenFetches = 10, secondsToAnswer = 20;

bool IsTicket(const ItemInstanceData& owned) {
  return std::ranges::any_of(GameDataManager::Instance().LegacyCatalog, [&](const ItemDefinition& item) {
    return item.ItemClass == "Ticket" && Iequals(item.ItemId, owned.ItemId);
  });
}

std::string TicketFor(int price) {
  for (const ItemDefinition& item : GameDataManager::Instance().LegacyCatalog)
    if (auto cost = item.VirtualCurrencyPrices.find("RM");
        item.ItemClass == "Ticket" && cost != item.VirtualCurrencyPrices.end() && int(cost->second) == price)
      return item.ItemId;
  throw MonsterMallException(fmt::format("no ticket costs {}", price));
}
}  // namespace

bool IsExpired(const Element& element) {
  auto isOver = [](const DateTime& end) { return end != DateTime::min && end <= DateTimeHelper::UtcNow(); };
  if (auto* item = dynamic_cast<const ShopItem*>(&element)) return isOver(item->EndDate);
  if (auto* offer = dynamic_cast<const Offer*>(&element)) return isOver(offer->EndDate);
  return std::ranges::any_of(element.Children, [](const std::shared_ptr<Element>& child) { return IsExpired(*child); });
}

// --- The shop ---

Task<> MonsterMallService::Initialize() {
  if (m_userData->IsInTheTutorial()) co_return;
  m_purchases->Arrived.Disconnect(this);
  m_purchases->Arrived.Connect(this, [this](std::vector<ItemInstanceData> items) { TakeArrived(items); });
  m_purchases->Begin();
  Task<> fetching = Fetch();
  co_await fetching;
  FinishWish().Forget();
}

Task<> MonsterMallService::Fetch() {
  if (m_request.task().Done()) m_request = {};
  m_isFetching = true;
  m_nextFetch = Time().real + secondsBetweenFetches;
  return FetchSafely(m_request);
}

Task<> MonsterMallService::FetchSafely(Completion<std::shared_ptr<Shop>> request) {
  ShopResponse answer;
  try {
    Task<ShopResponse> asked = m_socialClientService->RequestShopAsync();
    answer = co_await asked;
  } catch (const std::runtime_error& failure) {
    LogWarning("the mall doesn't answer: {}", failure.what());
  }
  m_isFetching = false;
  if (answer.Shop && m_userData->isAnonymousLogin) AddRegistration(*answer.Shop);
  m_shop = answer.Shop;
  request.Set(m_shop);
  if (answer.success) ShopReceivedEvent(m_shop);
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

MonsterMallService::Result MonsterMallService::BuyItemAsync(CustomData customData, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  Task<PurchaseShopItemResponse> asked = m_socialClientService->PurchaseShopItemAsync(WriteJson(customData).Text());
  double limit = Time().real + secondsToAnswer;
  Wait over = Until([asked, limit] { return asked.Done() || Time().real >= limit; });
  co_await over;
  if (!asked.Done()) {  // whether it was bought shows when the game has begun anew
    m_socialClientService->Disconnect();
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::SOCIAL_UNKNOWN);
  }
  PurchaseShopItemResponse answer = co_await asked;
  if (!answer.success) throw MonsterMallException("the mall refuses " + WriteJson(customData).Text());
  Apply(answer.purchaseResultData, instigator);
  co_return ShopServicePurchaseResult{true, answer.purchaseResultData.experienceGained};
}

MonsterMallService::Result MonsterMallService::BuyGemsFixedBundleAsync(std::string itemId, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  if (!m_purchases->IsInitialized()) throw MonsterMallException("the phone's store isn't ready");
  Task<IAPManagerResult> paying = m_purchases->PurchaseProduct(ToLower(itemId));
  IAPManagerResult paid = co_await paying;
  if (paid.MayBePaid) throw MonsterMallItemNotGrantedException(itemId + " isn't granted yet");
  if (!paid.Success) throw MonsterMallException(itemId + " wasn't paid");
  m_onlineService->WritePlayerEvent("player_shop_gems_purchased", Json::Object({{"ItemId", itemId}})).Forget();
  PurchaseResultData result;
  result.grantedItems.emplace_back().ItemId = itemId;
  Apply(result, instigator);
  co_return ShopServicePurchaseResult{true, {}};
}

MonsterMallService::Result MonsterMallService::BuyRealMoneyItemAsync(CustomData customData, int price, Ref<Object> instigator) {
  if (m_userData->IsInTheTutorial()) co_return ShopServicePurchaseResult();
  std::string ticket = TicketFor(price);
  Prefs().Set(wishKey, WriteJson(Wish{m_userData->PlayerId, ticket, customData}).Text());
  Prefs().Save();
  if (!HasTicket(ticket)) {
    Task<> paying = PayTicket(ticket);
    co_await paying;
  }
  Result buying = BuyItemAsync(customData, instigator);
  ShopServicePurchaseResult result;
  try {
    result = co_await buying;
  } catch (const MonsterMallException&) {  // refused; without any answer the wish stays
    Prefs().Remove(wishKey);
    throw;
  }
  Prefs().Remove(wishKey);
  co_return result;
}

bool MonsterMallService::HasTicket(const std::string& ticket) const {
  return std::ranges::any_of(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, ticket); });
}

Task<> MonsterMallService::PayTicket(std::string ticket) {
  if (!m_purchases->IsInitialized()) throw MonsterMallException("the phone's store isn't ready");
  Task<IAPManagerResult> paying = m_purchases->PurchaseProduct(ToLower(ticket));
  IAPManagerResult paid = co_await paying;
  if (paid.MayBePaid) throw MonsterMallItemNotGrantedException(ticket + " isn't granted yet");
  if (!paid.Success) Prefs().Remove(wishKey);
  if (!paid.Success) throw MonsterMallException(ticket + " wasn't paid");
  m_userData->Tickets.push_back(paid.GrantedItems.at(0));
}

/// Paid in an earlier run, and redeemed only now.
void MonsterMallService::TakeArrived(const std::vector<ItemInstanceData>& items) {
  PurchaseResultData result;
  for (const ItemInstanceData& item : items) (IsTicket(item) ? m_userData->Tickets : result.grantedItems).push_back(item);
  if (!result.grantedItems.empty()) Apply(result, {});
  FinishWish().Forget();
}

Task<> MonsterMallService::FinishWish() {
  Wish wish;
  std::string kept = Prefs().GetText(wishKey);
  if (kept.empty() || !ReadJson(kept, wish).Empty() || wish.player != m_userData->PlayerId || !HasTicket(wish.ticket)) co_return;
  Prefs().Remove(wishKey);  // one attempt; refused, the ticket stays and pays for something else
  Result buying = BuyItemAsync(wish.request, {});
  co_await buying;
}
