#include "game/unused/StatsBuffer.h"

#include <algorithm>
#include <cmath>

StatsBuffer::StatsBuffer(int bufferSize) : m_bufferSize(size_t(std::max(bufferSize, 1))) {}

void StatsBuffer::Update(int value) {
  m_current = value;
  if (m_samples.size() < m_bufferSize)
    m_samples.push_back(value);
  else
    m_samples[m_next] = value;
  m_next = (m_next + 1) % m_bufferSize;
  CalculateStats();
}

void StatsBuffer::CalculateStats() {
  m_minimum = std::ranges::min(m_samples);
  m_maximum = std::max(0, std::ranges::max(m_samples));
  int64_t sum = 0, differences = 0;
  for (size_t i = 0; i < m_samples.size(); i++) {
    sum += m_samples[i];
    if (i > 0) differences += std::abs(int64_t(m_samples[i]) - m_samples[i - 1]);
  }
  m_average = float(sum) / float(m_samples.size());
  m_jitter = float(differences) / float(m_samples.size());
}

double StatsBuffer::Percentile(double percentile) const {
  if (m_samples.empty()) return 0;
  std::vector<int> ordered = m_samples;
  std::ranges::sort(ordered);
  double rank = double(ordered.size() - 1) * std::clamp(percentile, 0.0, 1.0);
  size_t below = size_t(rank);
  if (below + 1 >= ordered.size()) return ordered[below];
  return std::lerp(double(ordered[below]), double(ordered[below + 1]), rank - double(below));
}

void ConnectionStatsCollector::ObservePackets(uint64_t sent, uint64_t received, uint64_t lost) {
  TotalPacketsSent = sent;
  TotalPacketsReceived = received;
  TotalPacketsLost = lost;
}
