#include "game/services/telemetry/AttributionHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/Text.h"
#include "game/base/GameConfig.h"

void AttributionHelper::StartAttribution() {
  AnalyticsEventHub& events = AnalyticsEvents();
  events.RealMoneyPurchase.Connect(this, [this](const std::string& currency, const std::string& price, const std::string&) {
    Json revenue = Json::Object({{"revenue", ParseNumber<double>(price).value_or(0)}, {"currency", currency}});
    Track("purchase", GameConfig::PURCHASE_EVENT_TOKEN, std::move(revenue));
  });
  events.Registration.Connect(this, [this] { Track("completeRegistration", GameConfig::COMPLETE_REGISTRATION_EVENT_TOKEN); });
  events.TutorialCompleted.Connect(this, [this] { Track("tutorialCompleted", GameConfig::TUTORIAL_COMPLETED_EVENT_TOKEN); });
  events.AdClick.Connect(this, [this] { Track("adClick", GameConfig::AD_CLICK_EVENT_TOKEN); });
  events.AdView.Connect(this, [this] { Track("adView", GameConfig::AD_VIEW_EVENT_TOKEN); });
  events.PaidRewardedAd.Connect(this, [this](const AdValueEventArgs& value) {
    constexpr float million = 1e6f;
    m_attribution->TrackAdRevenue(float(value.ValueMicros) / million, value.CurrencyCode);
  });
  ListenToRewards();
  events.OptOut.Connect(this, [this] { m_attribution->OptOut(); });
  m_attribution->changed.Connect(this, [](const AttributionEventArgs& args) { AnalyticsEvents().AttributionChanged(args); });
  m_attribution->Start(GameConfig::ATTRIBUTION_APP_TOKEN);
  LogInfo("Attribution tracking has started");
}

void AttributionHelper::ListenToRewards() {
  AnalyticsEventHub& events = AnalyticsEvents();
  events.BattleFinished.Connect(this, [this](bool won) {
    if (m_userData->IsInTheTutorial()) return;
    Track("nonTutorialBattle", GameConfig::NON_TUTORIAL_BATTLE_EVENT_TOKEN, Json::Object({{"won", won ? "True" : "False"}}));
  });
  events.EggOpened.Connect(this, [this] {
    if (!m_userData->IsInTheTutorial()) Track("nonTutorialEgg", GameConfig::NON_TUTORIAL_EGG_EVENT_TOKEN);
  });
  events.ChestOpened.Connect(this, [this](const std::string& type) {
    if (!m_userData->IsInTheTutorial() && Iequals(type, "Daily"))
      Track("nonTutorialKoBox", GameConfig::NON_TUTORIAL_KO_BOX_EVENT_TOKEN);
  });
}
