#pragma once
#include "engine/base/Dates.h"

/// The current time as the servers see it, by which all timers go: a device's clock may be hours off.
class DateTimeHelper {
 public:
  /// What a server has just said the time is. Lasts for the rest of the run.
  static void SetReferenceTime(const DateTime& reference);
  static DateTime UtcNow();
  /// Back to the device's own time, for tests.
  static void Reset();
};
