#pragma once
#include "engine/base/Dates.h"
#include "engine/base/Task.h"

class IRemoteTimeService {
 public:
  virtual ~IRemoteTimeService() = default;
  /// What the servers' clock says now; fails when no valid answer arrives.
  virtual Task<DateTime> RequestUtcTime() = 0;
};
