#include "game/services/telemetry/AnalyticsServiceHelper.h"

#include <cmath>
#include <unicode/ucurr.h>

#include "engine/base/Log.h"

namespace {
/// Gives 499 for 4.99 EUR, but 120 for 120 JPY.
int64_t InMinorUnits(const std::string& isoCode, double amount) {
  std::u16string code(isoCode.begin(), isoCode.end());
  UErrorCode failure = U_ZERO_ERROR;
  int32_t digits = ucurr_getDefaultFractionDigits(code.c_str(), &failure);
  return std::llround(amount * std::pow(10, U_FAILURE(failure) ? 2 : digits));
}
}  // namespace

Task<> AnalyticsServiceHelper::Initialize(std::string analyticsUserId) {
  if (!std::exchange(m_subscribedToEvents, true)) AddEventListeners();
  co_await m_analytics->Initialize(analyticsUserId, "production");
  try {
    co_await m_analytics->CheckForRequiredConsents();
  } catch (const std::exception& failure) {
    LogError("The consents that analytics need are unknown: {}", failure.what());
    co_return;
  }
  if (std::exchange(m_analyticsUserId, analyticsUserId) == analyticsUserId) co_return;
  m_analytics->SetUserId(analyticsUserId);
  LogInfo("Analytics initialized for user {}", analyticsUserId);
}

void AnalyticsServiceHelper::AddEventListeners() {
  AnalyticsEventHub& events = AnalyticsEvents();
  events.RealMoneyPurchase.Connect(this, [this](const std::string& currency, const std::string& price, const std::string&) {
    m_analytics->Record("purchase", Json::Object({{"isoCurrencyCode", currency}, {"localizedPrice", price}}));
  });
  events.Registration.Connect(this, [this] { m_analytics->Record("completedRegistration", Json::Object()); });
  events.AdView.Connect(this, [this](const AdViewEventArgs& args) { OnAdView(args); });
  events.TutorialStep.Connect(this, [this](const TutorialStepEventArgs& args) {
    LogInfo("OnTutorialStep: {}", args.StepName);
    m_analytics->Record(
        "tutorialStep",
        Json::Object({{"timeSpentInSeconds", args.TimeSpentInSeconds}, {"step", args.Step}, {"stepName", args.StepName}}));
  });
  events.TutorialCompleted.Connect(this, [this] { m_analytics->Record("tutorialCompleted", Json::Object()); });
  events.Disconnection.Connect(this, [this](const std::string& errorCode, const std::string& gameState) {
    m_analytics->Record("disconnection", Json::Object({{"errorCode", errorCode}, {"gameState", gameState}}));
  });
  events.GameStateChanged.Connect(this, [this](const std::string& oldState, const std::string& newState) {
    m_analytics->Record("gameStateChanged", Json::Object({{"oldState", oldState}, {"newState", newState}}));
  });
  events.LoadingStuck.Connect(this, [this](const std::string& milestone, float progress) {
    m_analytics->Record("loadingStuck", Json::Object({{"loadingProgress", progress}, {"loadingMilestone", milestone}}));
  });
  events.AttributionChanged.Connect(this, [this](const AttributionEventArgs& args) { OnAttributionChanged(args); });
  events.ShopPurchase.Connect(this, [this](const ShopPurchaseEventArgs& args) { OnShopPurchase(args); });
  events.OptOut.Connect(this, [this] { m_analytics->OptOut(); });
}

void AnalyticsServiceHelper::OnShopPurchase(const ShopPurchaseEventArgs& args) {
  Json spent = Json::Object(), received = Json::List();
  if (const std::string& isoCode = args.RmPriceIsoCurrencyCode; !isoCode.empty() && args.RmPrice > 0)
    spent.Set("realCurrency", Json::Object({{"type", isoCode}, {"amount", InMinorUnits(isoCode, args.RmPrice)}}));
  spent.Set("virtualCurrencies",
            Json::List({Json::Object({{"name", "Gems"}, {"type", "premium grind"}, {"amount", args.GemsPrice}}),
                        Json::Object({{"name", "Gold"}, {"type", "grind"}, {"amount", args.GoldPrice}})}));
  for (const ShopPurchaseEventArgs::Product& product : args.Products)
    received.Add(Json::Object({{"itemName", product.ProductId}, {"itemType", product.ItemType}, {"amount", 1}}));
  m_analytics->Record("transaction", Json::Object({{"transactionName", args.ShopId + "_transaction"},
                                                   {"transactionType", "purchase"},
                                                   {"productId", args.ProductId},
                                                   {"storeId", args.ShopId},
                                                   {"productsSpent", std::move(spent)},
                                                   {"productsReceived", std::move(received)}}));
}

void AnalyticsServiceHelper::OnAdView(const AdViewEventArgs& args) {
  m_analytics->Record("adImpression", Json::Object({{"adCompletionStatus", args.AdLoadSuccess ? "completed" : "incomplete"},
                                                    {"placementId", args.AdPlacement},
                                                    {"placementName", args.AdPlacement},
                                                    {"placementType", "rewarded"}}));
}

void AnalyticsServiceHelper::OnAttributionChanged(const AttributionEventArgs& args) {
  Json source = Json::Object({{"acquisitionChannel", args.network},
                              {"acquisitionCampaignId", args.campaign},
                              {"acquisitionCreativeId", args.creative},
                              {"acquisitionCampaignName", args.campaign},
                              {"acquisitionCostCurrency", args.costCurrency},
                              {"acquisitionNetwork", args.network},
                              {"acquisitionCampaignType", args.costType}});
  if (args.costAmount) source.Set("acquisitionCost", float(*args.costAmount));
  m_analytics->Record("acquisitionSource", std::move(source));
}
