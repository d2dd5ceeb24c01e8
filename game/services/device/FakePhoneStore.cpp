#include "game/services/device/FakePhoneStore.h"

#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "engine/device/Prefs.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"

namespace {
constexpr const char* paidKey = "DeviceStorePaid";
constexpr double lateSeconds = 20;
}  // namespace

FakePhoneStore::FakePhoneStore() {
  if (std::string text = Prefs().GetText(paidKey); !text.empty())
    if (Findings wrong = ReadJson(text, m_unconfirmed); !wrong.Empty()) LogWarning("The store's purchases: {}", wrong.Text());
  const std::vector<std::string>& words = App().arguments;
  if (auto option = std::ranges::find(words, "--store"); option != words.end() && option + 1 != words.end())
    ReadJson(Json(option[1]), mood).ThrowIfAny();
}

void FakePhoneStore::Initialize() {
  if (!std::exchange(m_isStarting, true)) Start().Forget();
}

Task<> FakePhoneStore::Start() {
  co_await RealSeconds(0.5);
  m_isInitialized = true;
  initialized();
  std::vector<Paid> again = m_unconfirmed;
  for (const Paid& paid : again) Tell(paid);
}

std::optional<StoreProduct> FakePhoneStore::Product(std::string_view id) const {
  const ItemDefinition* item = m_isInitialized ? InCatalog(id) : nullptr;
  uint32_t price = item ? item->PriceIn(PlayfabKeys::CURRENCY_NAME_REAL_MONEY) : 0;
  if (price == 0) return {};
  return StoreProduct{std::string(id), FormatText("{0},{1:00} €", price / 100, price % 100), "EUR", int64_t(price)};
}

Task<> FakePhoneStore::Ask(std::string productId, std::string account) {
  std::optional<StoreProduct> product = Product(productId);
  std::string question = product ? GetLocalizedValueFormat("store_question", product->priceText) : "There is no such product.";
  Task<int> asked = Alert("Store", question, {GetLocalizedValue("store_pay"), GetLocalizedValue("mm_cancel")});
  co_await First(asked);  // also goes on if the question was closed without an answer
  bool agrees = product && asked.state()->value == 0;
  if (!agrees || mood == Mood::Declines) {
    notPurchased(productId, !agrees);
    co_return;
  }
  Paid paid{productId, "GPA." + FormatNumber(Random().Whole(1, 999'999'999), "00000000000000000000"), account};
  m_unconfirmed.push_back(paid);
  Save();
  if (mood == Mood::TellsLate) co_await RealSeconds(lateSeconds);
  if (mood != Mood::TellsNextTime) Tell(paid);
  if (mood == Mood::TellsTwice) Tell(paid);
}

void FakePhoneStore::Confirm(const std::string& transactionId) {
  std::erase_if(m_unconfirmed, [&](const Paid& paid) { return paid.transactionId == transactionId; });
  Save();
}

std::string FakePhoneStore::ReceiptOf(const Paid& paid) {
  if (App().platform == Platform::IPhone) {
    std::string order = paid.productId + ":" + paid.transactionId;
    return Json::Object({{"Store", "AppleAppStore"}, {"Payload", order + ":" + SealOfOrder(order)}}).Text();
  }
  std::string order = Json::Object({{"orderId", paid.transactionId}, {"productId", paid.productId}, {"purchaseState", 0}}).Text();
  std::string payload = Json::Object({{"json", order}, {"signature", SealOfOrder(order)}}).Text();
  return Json::Object({{"Store", "GooglePlay"}, {"Payload", payload}}).Text();
}

void FakePhoneStore::Save() const { Prefs().Set(paidKey, WriteJson(m_unconfirmed).Text()); }
