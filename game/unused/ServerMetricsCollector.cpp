#include "game/unused/ServerMetricsCollector.h"

#include "engine/base/Log.h"
#include "engine/base/Number.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Time.h"
#include "game/base/GameConfig.h"

namespace {
struct Metrics {
  OrderedMap<std::string, ServerMetricsCollector::Metric> counters;
  double nextLogTime = 0;
};
Metrics& All() {
  static Metrics metrics;
  return metrics;
}
}  // namespace

void ServerMetricsCollector::Metric::Set(int value) {
  m_value = value;
  m_min = std::min(m_min, value);
  m_max = std::max(m_max, value);
}

std::string ServerMetricsCollector::Metric::ToString() const {
  return fmt::format("Value:{}, Max:{}, Min:{}", Value(), Max(), Min());
}

void ServerMetricsCollector::Increment(const std::string& counterName) { Set(counterName, SaturateAdd(Get(counterName), 1)); }
void ServerMetricsCollector::Decrement(const std::string& counterName) {
  Set(counterName, SaturateSubtract(Get(counterName), 1));
}
void ServerMetricsCollector::Set(const std::string& counterName, int value) { All().counters[counterName].Set(value); }

int ServerMetricsCollector::Get(const std::string& counterName) {
  auto counter = All().counters.find(counterName);
  return counter == All().counters.end() ? 0 : counter->second.Value();
}

void ServerMetricsCollector::Update() {
  int interval = GameConfig::SERVER_METRICS_LOG_INTERVAL;
  if (interval < 0 || Time().real < All().nextLogTime) return;
  std::string text;
  for (auto& [name, counter] : All().counters) text += fmt::format("[{}] {}\n", name, counter.ToString());
  if (!text.empty()) LogInfo("{}", text);
  All().nextLogTime = Time().real + interval;
}

void ServerMetricsCollector::Clear() { All() = {}; }
