#pragma once
#include "engine/base/Dates.h"
#include "engine/base/Task.h"

class IRemoteTimeService {
 public:
  virtual ~IRemoteTimeService() = default;
  /// Asks the servers for the time. Throws if there is no valid answer.
  virtual Task<DateTime> RequestUtcTime() = 0;
  /// Sets the client's clock to the servers' time. If there is no answer, the clock stays as it is.
  Task<> SetReferenceTime();
};
