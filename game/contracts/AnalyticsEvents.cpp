#include "game/contracts/AnalyticsEvents.h"

AnalyticsEventHub& AnalyticsEvents() {
  static AnalyticsEventHub events;
  return events;
}
