#include "game/services/commerce/IAPManager.h"

#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"

namespace {
std::string BuyerKey(const std::string& productId) { return "StoreBuyer_" + productId; }

constexpr int64_t pendingPurchase = 4;
constexpr size_t orderIdLength = 24;

/// What the store says of a paid order on Android; throws when it isn't one.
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
  m_store->purchased.Connect(this, [this](StorePurchase purchase) { Take(std::move(purchase)); });
  m_store->notPurchased.Connect(this, [this](std::string productId, std::string reason) {
    LogInfo("{} wasn't bought: {}", productId, reason);
    Answer(productId, {});
  });
}

void IAPManager::Begin() {
  m_hasBegun = true;
  std::map<std::string, StorePurchase> again = m_waiting;
  for (auto& [id, purchase] : again) Redeem(id).Forget();
}

Task<IAPManagerResult> IAPManager::PurchaseProduct(std::string productId) {
  if (m_buying || !IsInitialized()) co_return IAPManagerResult();
  Completion<IAPManagerResult> result;
  m_buying = {productId, result};
  Prefs().Set(BuyerKey(productId), m_userData->PlayerId);
  Prefs().Save();
  m_store->Buy(productId);
  Task<IAPManagerResult> asked = result.task();
  double limit = Time().real + secondsToPay;
  Wait over = Until([asked, limit] { return asked.Done() || Time().real >= limit; });
  co_await over;
  if (!asked.Done()) Answer(productId, {.MayBePaid = true});
  co_return asked.Get();
}

bool IAPManager::Answer(const std::string& productId, IAPManagerResult result) {
  if (!m_buying || m_buying->productId != productId) return false;
  Completion<IAPManagerResult> waiting = m_buying->result;
  m_buying.reset();
  waiting.Set(std::move(result));
  return true;
}

void IAPManager::Take(StorePurchase purchase) {
  std::string id = purchase.transactionId;
  if (m_redeemed.contains(id)) return m_store->Confirm(id);
  m_waiting[id] = std::move(purchase);
  Redeem(id).Forget();
}

bool IAPManager::IsOurs(const StorePurchase& purchase) const {
  std::string buyer = Prefs().GetText(BuyerKey(purchase.productId));
  return m_hasBegun && (buyer.empty() || buyer == m_userData->PlayerId);
}

Task<> IAPManager::Redeem(std::string transactionId) {
  auto turn = co_await m_turns.Take();
  auto found = m_waiting.find(transactionId);
  if (found == m_waiting.end() || !IsOurs(found->second)) co_return;
  StorePurchase purchase = found->second;
  Task<std::vector<ItemInstanceData>> validating = Validate(purchase);
  std::vector<ItemInstanceData> granted = co_await validating;
  if (granted.empty()) {
    Answer(purchase.productId, {.MayBePaid = true});
    co_return;
  }
  m_redeemed.insert(transactionId);
  m_waiting.erase(transactionId);
  m_store->Confirm(transactionId);
  bool isAwaited = Answer(purchase.productId, {true, false, granted});
  if (!isAwaited) Arrived(granted);
}

Task<std::vector<ItemInstanceData>> IAPManager::Validate(StorePurchase purchase) {
  std::vector<ItemInstanceData> granted;
  StoreProduct product = m_store->Product(purchase.productId).value_or(StoreProduct());
  OnlineAnswer<ValidateGooglePlayPurchaseResult> answer;
  try {
    if (App().platform == Platform::IPhone) {
      ValidateIOSReceiptRequest request{product.isoCurrency, int(product.price),
                                        ParseJson(purchase.receipt).json["Payload"].AsText()};
      Task<OnlineAnswer<ValidateIOSReceiptResult>> asked = m_onlineService->ValidateIOSReceipt(request);
      answer = co_await asked;
    } else {
      ValidateGooglePlayPurchaseRequest request = ReadReceipt(purchase);
      request.CurrencyCode = product.isoCurrency;
      request.PurchasePrice = uint32_t(product.price);
      Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> asked = m_onlineService->ValidateGooglePlayPurchase(request);
      answer = co_await asked;
    }
  } catch (const std::runtime_error& failure) {
    LogError("a receipt can't be used: {}", failure.what());  // which must not get into the log itself: it is as good as money
  }
  bool isOwn = m_userData->PlayerId == Prefs().GetText(BuyerKey(purchase.productId));
  if (IsReceiptUsed(answer.error) && isOwn) granted.emplace_back().ItemId = purchase.productId;  // the line told it twice
  for (PurchaseReceiptFulfillment& each : answer.result.Fulfillments)
    granted.insert(granted.end(), each.FulfilledItems.begin(), each.FulfilledItems.end());
  if (granted.empty()) LogError("{} of order {} isn't granted yet", purchase.productId, purchase.transactionId);
  co_return granted;
}
