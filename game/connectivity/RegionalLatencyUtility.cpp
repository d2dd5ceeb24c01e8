#include "game/connectivity/RegionalLatencyUtility.h"

#include <algorithm>
#include <future>
#include <numeric>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/net/Resolve.h"
#include "engine/net/UdpSocket.h"
#include "game/base/GameConfig.h"

int RegionalLatencyUtility::TIMEOUT_MS = 2000;

namespace {
using std::chrono::steady_clock;

int MillisecondsSince(steady_clock::time_point start) {
  return int(std::chrono::duration_cast<std::chrono::milliseconds>(steady_clock::now() - start).count());
}

/// Sends a ping, and waits until the same bytes come back. Everything else is ignored.
int RoundTrip(UdpSocket& socket, uint8_t index, const RegionDef& region) {
  const Bytes ping{0xDE, 0xAD, 0xBE, 0xEF, index};
  auto start = steady_clock::now();
  socket.Send(ping);
  while (true) {
    int left = std::max(0, RegionalLatencyUtility::TIMEOUT_MS - MillisecondsSince(start));
    std::optional<Bytes> echo = socket.Receive(std::chrono::milliseconds(left));
    if (!echo) throw std::runtime_error(fmt::format("Timeout for ping {} on region {}", index + 1, region.RegionCode));
    if (*echo == ping) return MillisecondsSince(start);
  }
}

std::optional<int> MeasureRegion(const RegionDef& region) {
  try {
    std::optional<std::string> address = Resolve(region.Host);
    if (!address) {
      LogError("[RegionalLatencyUtility] - couldn't get ip form host {}", region.Host);
      return {};
    }
    UdpSocket socket(*address, uint16_t(region.Port));
    std::vector<int> roundTrips;
    for (uint8_t i = 0; i < RegionalLatencyUtility::pingsPerRegion; i++) roundTrips.push_back(RoundTrip(socket, i, region));
    return RegionalLatencyUtility::LatencyOf(std::move(roundTrips));
  } catch (const std::exception& failure) {
    LogError("<color=orange>[EchoClient] - Region {}. Exception triggered. Message: {}</color>", region.RegionCode,
             failure.what());
    return {};
  }
}

RegionalLatency MeasureRegions(const std::vector<RegionDef>& regions) {
  std::vector<std::future<std::optional<int>>> measurements;
  for (const RegionDef& region : regions)
    measurements.push_back(std::async(std::launch::async, MeasureRegion, std::cref(region)));
  RegionalLatency latency;
  for (size_t i = 0; i < regions.size(); i++)
    if (std::optional<int> measured = measurements[i].get(); measured && !regions[i].RegionCode.empty())
      latency.try_emplace(regions[i].RegionCode, *measured);
  return latency;
}
}  // namespace

int RegionalLatencyUtility::LatencyOf(std::vector<int> roundTrips) {
  std::ranges::sort(roundTrips);
  if (roundTrips.size() > 1) roundTrips.pop_back();
  return RoundToInt(std::accumulate(roundTrips.begin(), roundTrips.end(), 0.0) / double(roundTrips.size()));
}

Task<RegionalLatency> RegionalLatencyUtility::GetRegionalLatency() {
  return OnWorker([regions = GameConfig::REGION_DEFS] { return MeasureRegions(regions); });
}
