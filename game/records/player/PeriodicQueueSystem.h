#pragma once
#include <algorithm>
#include <memory>

#include "game/records/player/PeriodicQueue.h"

/// Adds an entry to a queue in each period, until the queue is full. While it is full, no time counts. Client and backend follow
/// the same rules.
template <class T> class PeriodicQueueSystem {
 public:
  PeriodicQueueSystem(std::shared_ptr<PeriodicQueueData<T>> data, const PeriodicQueueConfiguration& configuration)
      : m_data(std::move(data)), m_configuration(configuration) {
    if (!m_data) throw NoData();
  }

  uint32_t Count() const { return uint32_t(m_data->Entries.size()); }
  /// Only has a meaning while the queue isn't full.
  DateTime GetNextEnqueueDate() const { return m_data->LastEnqueueTimestamp + m_configuration.Period; }
  DateTime GetFullQueueDate() const { return m_data->LastEnqueueTimestamp + m_configuration.Period * Missing(); }

  /// Adds the entries that have become due, as copies of `newEntry`.
  void AutoUpdateTo(const T& newEntry, const DateTime& now) {
    if (m_configuration.Period.ticks <= 0 || now <= GetNextEnqueueDate()) return;
    int64_t periods = (now - m_data->LastEnqueueTimestamp).ticks / m_configuration.Period.ticks;
    int64_t added = std::min(periods, Missing());
    m_data->Entries.insert(m_data->Entries.end(), size_t(added), newEntry);
    m_data->LastEnqueueTimestamp = m_data->LastEnqueueTimestamp + m_configuration.Period * added;
  }

  /// Removes the oldest entry, and gives it. Throws NoEntries if there is none.
  T DequeueEntry(const DateTime& now) {
    if (m_data->Entries.empty()) throw NoEntries();
    if (Count() == m_configuration.MaxSize && now > GetNextEnqueueDate()) m_data->LastEnqueueTimestamp = now;
    T entry = std::move(m_data->Entries.front());
    m_data->Entries.erase(m_data->Entries.begin());
    return entry;
  }

 private:
  int64_t Missing() const { return std::max<int64_t>(0, int64_t(m_configuration.MaxSize) - Count()); }
  std::shared_ptr<PeriodicQueueData<T>> m_data;
  PeriodicQueueConfiguration m_configuration;
};
