#pragma once
#include <cstdint>
#include <string>

/// Counters with names. They are written into the log every GameConfig::SERVER_METRICS_LOG_INTERVAL seconds.
class ServerMetricsCollector {
 public:
  /// A value, and the lowest and highest that it has had. All are 0 until it is set.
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
  /// Gives 0 if there is no such counter.
  static int Get(const std::string& counterName);
  /// Call this in each frame. If the interval is negative, it writes nothing.
  static void Update();
  /// Removes all counters, for tests.
  static void Clear();
};
