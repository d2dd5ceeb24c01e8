#pragma once
#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

struct RegionalLatencyUtility {
  static constexpr int pingsPerRegion = 5;
  static int TIMEOUT_MS;  // for one ping

  /// Measures all configured regions side by side, off the main thread. Regions that miss a ping are left out.
  static Task<RegionalLatency> GetRegionalLatency();
  /// The mean of a region's round trips, without the longest one.
  static int LatencyOf(std::vector<int> roundTrips);
};
