#pragma once
#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

struct RegionalLatencyUtility {
  static constexpr int pingsPerRegion = 5;
  static int TIMEOUT_MS;  // how long to wait for the answer to one ping

  /// Measures the latency to all configured regions at the same time, in other threads. If a region doesn't answer every ping,
  /// the result doesn't contain it.
  static Task<RegionalLatency> GetRegionalLatency();
  /// Gives the average of a region's measurements, without the longest one.
  static int LatencyOf(std::vector<int> roundTrips);
};
