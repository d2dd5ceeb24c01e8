#pragma once
#include <cstdint>
#include <string>

/// Named counters of the process, written into the log every GameConfig::SERVER_METRICS_LOG_INTERVAL seconds.
class ServerMetricsCollector {
 public:
  /// A value with the least and the greatest that it has had; all 0 until it is set.
  class Metric {
   public:
    bool IsSet() const { return m_max >= m_min; }
    int Value() const { return IsSet() ? m_value : 0; }
    int Min() const { return IsSet() ? m_min : 0; }
    int Max() const { return IsSet() ? m_max : 0; }
    void Set(int value);
    void Reset() { *this = {}; }
    std::string ToString() const;

   private:
    int m_value = 0;
    int m_min = INT32_MAX;
    int m_max = INT32_MIN;
  };

  static void Increment(const std::string& counterName);
  static void Decrement(const std::string& counterName);
  static void Set(const std::string& counterName, int value);
  /// 0 for a counter that was never used.
  static int Get(const std::string& counterName);
  /// Once a frame. Writes nothing while the interval is below 0.
  static void Update();
  /// For tests.
  static void Clear();
};
