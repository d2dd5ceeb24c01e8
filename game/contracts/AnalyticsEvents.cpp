#include "game/contracts/AnalyticsEvents.h"

#include "engine/device/Prefs.h"

namespace {
constexpr const char* optedOutKey = "vh_analytics_opted_out";
}

AnalyticsEventHub& AnalyticsEvents() {
  static AnalyticsEventHub events;
  return events;
}

void OptOutOfAnalytics() {
  Prefs().Set(optedOutKey, 1);
  AnalyticsEvents().OptOut();
}

bool HasOptedOutOfAnalytics() { return Prefs().GetInt(optedOutKey) == 1; }
