#pragma once
// Records of a queue that refills itself with time. It is used for the chests that players get for watching advertisements.
#include <stdexcept>

#include "engine/base/Dates.h"
#include "engine/base/Json.h"

struct PeriodicQueueConfiguration {
  uint32_t MaxSize = 0;
  TimeSpan Period;  // the time between two refills
  DESCRIBE(PeriodicQueueConfiguration, Nothing, FIELDS(MaxSize, Period))
};

template <class T> struct PeriodicQueueData {
  std::vector<T> Entries;
  DateTime LastEnqueueTimestamp;
  bool operator==(const PeriodicQueueData&) const = default;
  DESCRIBE(PeriodicQueueData, Nothing, FIELDS(Entries, LastEnqueueTimestamp))
};

struct NoData : std::logic_error {
  NoData() : std::logic_error("the queue has no data") {}
};
struct NoEntries : std::logic_error {
  NoEntries() : std::logic_error("the queue is empty") {}
};

struct AdChestPeriodicQueueConfiguration : PeriodicQueueConfiguration {
  uint32_t InitialAdChestsQueued = 0;
  DESCRIBE(AdChestPeriodicQueueConfiguration, PeriodicQueueConfiguration, FIELDS(InitialAdChestsQueued))
};

struct AdChestEntryData {
  uint32_t Fame = 0;  // the player's fame when the chest was added
  bool operator==(const AdChestEntryData&) const = default;
  DESCRIBE(AdChestEntryData, Nothing, FIELDS(Fame))
};
using AdChestPeriodicQueueData = PeriodicQueueData<AdChestEntryData>;
