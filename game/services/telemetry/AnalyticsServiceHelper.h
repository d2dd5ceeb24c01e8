#pragma once
#include "game/base/Injector.h"
#include "game/contracts/AnalyticsEvents.h"
#include "game/contracts/IAnalytics.h"

/// Hands what the game tells of itself on to the phone's analytics. Stops listening when it ends.
class AnalyticsServiceHelper : public Owner {
 public:
  /// After each login, also of the same player. Listens at once.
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
