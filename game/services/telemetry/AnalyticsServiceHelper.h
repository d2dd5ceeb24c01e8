#pragma once
#include "game/base/Injector.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IAnalytics.h"

/// Sends the game's events to the phone's analytics, until it is destroyed.
class AnalyticsServiceHelper : public Owner {
 public:
  /// Call this after each login, even of the same player.
  Task<> Initialize(std::string analyticsUserId);

 private:
  void AddEventListeners();
  void OnShopPurchase(const ShopPurchaseEventArgs& args);
  void OnAdView(const AdViewEventArgs& args);
  void OnAttributionChanged(const AttributionEventArgs& args);

  bool m_subscribedToEvents = false;
  std::string m_analyticsUserId;
  Ref<IAnalytics> m_analytics;
  DESCRIBE(AnalyticsServiceHelper, Nothing, INJECTED(m_analytics))
};
