#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/base/Dates.h"
#include "engine/base/Log.h"

/// Keeps values for a limited time. When it is full, each new value replaces the oldest.
template <class T> class ExpiringCache {
 public:
  ExpiringCache(uint32_t maxSize, float entriesLifetimeMinutes)
      : m_maxSize(maxSize), m_entriesLifetimeMinutes(entriesLifetimeMinutes) {}

  std::optional<T> GetCachedValue(const std::string& key) const {
    auto entry = m_data.find(key);
    if (entry == m_data.end()) return std::nullopt;
    float minutes = float((Clock().Now() - entry->second.lastWriteTime).TotalSeconds()) / 60;
    return minutes > m_entriesLifetimeMinutes ? std::nullopt : std::optional<T>(entry->second.value);
  }

  void CacheValue(const std::string& key, T value) {
    if (!m_data.contains(key) && m_data.size() >= m_maxSize) RemoveOldest();
    m_data[key] = {Clock().Now(), std::move(value)};
  }

 private:
  struct Entry {
    DateTime lastWriteTime;
    T value;
  };
  void RemoveOldest() {
    auto oldest = m_data.end();
    DateTime earliest = Clock().Now();
    for (auto entry = m_data.begin(); entry != m_data.end(); ++entry)
      if (entry->second.lastWriteTime < earliest) {
        earliest = entry->second.lastWriteTime;
        oldest = entry;
      }
    if (oldest != m_data.end())
      m_data.erase(oldest);
    else
      LogError("Cache is full ({}/{}), but we couldn't delete the oldest entry.", m_data.size(), m_maxSize);
  }

  uint32_t m_maxSize;
  float m_entriesLifetimeMinutes;
  std::map<std::string, Entry> m_data;
};
