#pragma once
#include <cstdint>
#include <string>
#include <vector>

/// The newest samples (milliseconds, counts) and what they say. Samples aren't below 0.
class StatsBuffer {
 public:
  /// How many samples it keeps, at least 1.
  explicit StatsBuffer(int bufferSize = 100);
  void Update(int value);

  int Current() const { return m_current; }
  int Minimum() const { return m_minimum; }
  int Maximum() const { return m_maximum; }
  float Average() const { return m_average; }
  /// How much one sample differs from the next, on average.
  float Jitter() const { return m_jitter; }
  /// The value that this share (0 to 1) of the samples doesn't exceed, between two samples in proportion; 0 without any.
  double Percentile(double percentile) const;

 private:
  void CalculateStats();

  std::vector<int> m_samples;  // in the order of coming, until the newest replace the oldest
  size_t m_bufferSize;
  size_t m_next = 0;  // place of the next sample
  int m_current = 0;
  int m_minimum = 0;
  int m_maximum = 0;
  float m_average = 0;
  float m_jitter = 0;
};

/// What is known of the line to one address.
class ConnectionStatsCollector {
 public:
  explicit ConnectionStatsCollector(std::string address, int bufferSize = 100)
      : PingStats(bufferSize), m_ipAddress(std::move(address)) {}
  const std::string& IpAddress() const { return m_ipAddress; }
  void ObservePingMs(int milliseconds) { PingStats.Update(milliseconds); }
  /// Totals since the connection began.
  void ObservePackets(uint64_t sent, uint64_t received, uint64_t lost);

  StatsBuffer PingStats;
  uint64_t TotalPacketsSent = 0;
  uint64_t TotalPacketsReceived = 0;
  uint64_t TotalPacketsLost = 0;

 private:
  std::string m_ipAddress;
};
