#pragma once
#include <cstdint>
#include <string>
#include <vector>

/// Keeps the last samples, such as milliseconds or counts, and computes their statistics. Samples must not be negative.
class StatsBuffer {
 public:
  /// Keeps so many samples, but at least one.
  explicit StatsBuffer(int bufferSize = 100);
  void Update(int value);

  int Current() const { return m_current; }
  int Minimum() const { return m_minimum; }
  int Maximum() const { return m_maximum; }
  float Average() const { return m_average; }
  /// The average difference between one sample and the next.
  float Jitter() const { return m_jitter; }
  /// Gives the value that isn't exceeded by this share of the samples, from 0 to 1. Between two samples it is interpolated. 0 if
  /// there are none.
  double Percentile(double percentile) const;

 private:
  void CalculateStats();

  std::vector<int> m_samples;  // in the order in which they came, until new samples replace the oldest
  size_t m_bufferSize;
  size_t m_next = 0;  // index of the next sample
  int m_current = 0;
  int m_minimum = 0;
  int m_maximum = 0;
  float m_average = 0;
  float m_jitter = 0;
};

/// What is known about the connection to an address.
class ConnectionStatsCollector {
 public:
  explicit ConnectionStatsCollector(std::string address, int bufferSize = 100)
      : PingStats(bufferSize), m_ipAddress(std::move(address)) {}
  const std::string& IpAddress() const { return m_ipAddress; }
  void ObservePingMs(int milliseconds) { PingStats.Update(milliseconds); }
  /// These are totals since the connection has begun.
  void ObservePackets(uint64_t sent, uint64_t received, uint64_t lost);

  StatsBuffer PingStats;
  uint64_t TotalPacketsSent = 0;
  uint64_t TotalPacketsReceived = 0;
  uint64_t TotalPacketsLost = 0;

 private:
  std::string m_ipAddress;
};
