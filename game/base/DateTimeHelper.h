#pragma once
#include "engine/base/Dates.h"

/// Tells the time of the servers. All timers use it, as a device's clock may be hours off.
class DateTimeHelper {
 public:
  /// Sets the clock to the time that a server has just told.
  static void SetReferenceTime(const DateTime& reference);
  static DateTime UtcNow();
  /// Returns to the device's own time, for tests.
  static void Reset();
};
