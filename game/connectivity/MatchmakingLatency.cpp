#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"
#include "game/connectivity/OnlineMatchmakingService.h"
#include "game/connectivity/RegionalLatencyUtility.h"

namespace {
constexpr const char* latencyKey = "regionalLatency";
constexpr const char* lastCheckKey = "lastRegionalLatencyCheck";

void LogNearest(std::string_view what, const RegionalLatency& latency) {
  auto nearest = std::ranges::min_element(latency, {}, [](auto& region) { return region.second; });
  LogInfo("regional latencies {} Min latency for regionCode {}, with latency of {}", what, nearest->first, nearest->second);
}

/// Empty if the stored measurement is too old, or can't be read.
RegionalLatency LoadLatency() {
  DateTime lastCheck = DateTime::Parse(Prefs().GetText(lastCheckKey)).value_or(DateTime::min);
  RegionalLatency latency;
  if (DateTimeHelper::UtcNow() >= lastCheck + TimeSpan::Hours(GameConfig::LATENCY_EVAL_INTERVAL_HOURS)) return {};
  if (Findings wrong = ReadJson(Prefs().GetText(latencyKey), latency); !wrong.Empty()) return {};
  if (!latency.empty()) LogNearest("retrieved from saved data.", latency);
  return latency;
}

void StoreLatency(const RegionalLatency& latency) {
  Prefs().Set(latencyKey, WriteJson(latency).Text());
  Prefs().Set(lastCheckKey, DateTimeHelper::UtcNow().CompactText());
  LogNearest("measured successfully!", latency);
}
}  // namespace

Task<> OnlineMatchmakingService::GetRegionalLatency() {
  m_regionalLatency = LoadLatency();
  if (!m_regionalLatency.empty()) co_return;
  m_regionalLatency = co_await RegionalLatencyUtility::GetRegionalLatency();
  if (m_regionalLatency.empty()) throw std::runtime_error("Invalid latency data retrieved");
  StoreLatency(m_regionalLatency);
}
