#include "game/services/commerce/IAPManager.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "engine/device/App.h"
#include "game/base/GameConfig.h"
#include "game/contracts/AnalyticsEvents.h"

namespace {
constexpr int64_t pendingPurchase = 4;
constexpr size_t orderIdLength = 24;
constexpr double firstPause = 10, longestPause = 60;  // seconds

/// Reads a receipt of the store on Android. Throws if it isn't one, or if the order isn't paid.
ValidateGooglePlayPurchaseRequest ReadReceipt(const StorePurchase& purchase) {
  Json payload = ParseJson(ParseJson(purchase.receipt).json["Payload"].AsText()).json;
  ValidateGooglePlayPurchaseRequest request;
  request.ReceiptJson = payload["json"].AsText();
  request.Signature = payload["signature"].AsText();
  Json order = ParseJson(request.ReceiptJson).json;
  std::string id = order["orderId"].AsText();
  if (order["purchaseState"].AsWhole() == pendingPurchase) throw std::runtime_error("order " + id + " isn't paid yet");
  if (id.find("GPA.") == id.npos || id.size() != orderIdLength) throw std::runtime_error("there is no order " + id);
  return request;
}
}  // namespace

void IAPManager::Listen() {
  m_store->purchased.Connect(this, [this](StorePurchase purchase) { Receive(std::move(purchase)); });
  m_store->notPurchased.Connect(this, [this](std::string productId, bool isCancelled) {
    LogInfo("[IAPManager] - purchase canceled or failed: {}", isCancelled ? "cancelled" : "declined");
    if (m_buying && m_buying->productId == productId) Answer({.IsCancelled = isCancelled});
  });
}

void IAPManager::Begin() {
  if (App().platform == Platform::IPhone && !GameConfig::SHOP_ENABLED_IOS)
    return LogInfo("[IAPManager] - Shop disabled vía playfab");
  m_store->Initialize();
  RedeemAll().Forget();
}

Task<IAPManagerResult> IAPManager::PurchaseProduct(std::string productId, Ref<Owner> buyer) {
  if (m_buying && !m_buying->buyer) Answer({.MayBePaid = true});  // the game has started again while the store's window was open
  if (m_buying || !IsInitialized()) co_return IAPManagerResult();
  Completion<IAPManagerResult> result;
  m_buying = {productId, buyer, result};
  m_store->Buy(productId, m_userData->PlayerId);
  Task<IAPManagerResult> asked = result.task();
  double limit = Time().real + secondsToPay;
  co_await Until([asked, limit] { return asked.Done() || Time().real >= limit; });
  if (!asked.Done()) Answer({.MayBePaid = true});
  co_return asked.Get();
}

void IAPManager::Answer(IAPManagerResult result) {
  Completion<IAPManagerResult> waiting = m_buying->result;
  m_buying.reset();
  waiting.Set(std::move(result));
}

void IAPManager::Receive(StorePurchase purchase) {
  std::string id = purchase.transactionId;
  if (m_redeemed.contains(id)) return m_store->Confirm(id);
  if (m_buying && m_buying->productId == purchase.productId) m_buying->transactionId = id;
  m_waiting[id] = std::move(purchase);
  RedeemAll().Forget();
}

bool IAPManager::HasToRedeem() const {
  return std::ranges::any_of(m_waiting, [this](auto& entry) { return entry.second.account == m_userData->PlayerId; });
}

Task<> IAPManager::RedeemAll() {
  Latest::Ticket newest = m_rounds.Begin();
  for (double pause = firstPause; newest && HasToRedeem(); pause = std::min(2 * pause, longestPause)) {
    std::map<std::string, StorePurchase> round = m_waiting;
    for (auto& [id, purchase] : round) {
      auto turn = co_await m_turns.Wait();
      if (!m_waiting.contains(id) || purchase.account != m_userData->PlayerId) continue;
      co_await Redeem(purchase);
    }
    co_await RealSeconds(HasToRedeem() ? pause : 0);
  }
}

Task<> IAPManager::Redeem(StorePurchase purchase) {
  std::optional<Items> granted = co_await Validate(purchase);
  bool isAwaited = m_buying && m_buying->transactionId == purchase.transactionId;
  if (granted) {
    m_redeemed.insert(purchase.transactionId);
    m_waiting.erase(purchase.transactionId);
    m_store->Confirm(purchase.transactionId);
    bool isHere = purchase.account == m_userData->PlayerId;  // another player may have logged in meanwhile
    if (isHere && !(isAwaited && m_buying->buyer)) Arrived(*granted);
  } else {
    LogError("{} of order {} isn't granted yet", purchase.productId, purchase.transactionId);
  }
  if (isAwaited) Answer({.Success = granted.has_value(), .MayBePaid = !granted, .GrantedItems = granted.value_or(Items())});
}

Task<std::optional<IAPManager::Items>> IAPManager::Validate(StorePurchase purchase) {
  StoreProduct product = m_store->Product(purchase.productId).value_or(StoreProduct());
  OnlineAnswer<ValidateGooglePlayPurchaseResult> answer;
  try {
    if (App().platform == Platform::IPhone) {
      ValidateIOSReceiptRequest request{product.isoCurrency, int(product.price),
                                        ParseJson(purchase.receipt).json["Payload"].AsText()};
      answer = co_await m_onlineService->ValidateIOSReceipt(request);
    } else {
      ValidateGooglePlayPurchaseRequest request = ReadReceipt(purchase);
      request.CurrencyCode = product.isoCurrency;
      request.PurchasePrice = uint32_t(product.price);
      answer = co_await m_onlineService->ValidateGooglePlayPurchase(request);
    }
  } catch (const std::runtime_error& failure) {
    LogError("a receipt can't be used: {}", failure.what());  // the receipt itself must not be logged, as it is worth money
  }
  if (IsReceiptUsed(answer.error)) co_return Items();
  Items granted;
  for (PurchaseReceiptFulfillment& each : answer.result.Fulfillments)
    granted.insert(granted.end(), each.FulfilledItems.begin(), each.FulfilledItems.end());
  if (granted.empty()) co_return std::nullopt;
  AnalyticsEvents().RealMoneyPurchase(product.isoCurrency, FormatText("{0}.{1:00}", product.price / 100, product.price % 100),
                                      purchase.productId);
  co_return granted;
}
