#pragma once
#include "engine/base/Dates.h"
#include "engine/base/Task.h"

class IRemoteTimeService {
 public:
  virtual ~IRemoteTimeService() = default;
  /// What the servers' clock says now; fails when no valid answer arrives.
  virtual Task<DateTime> RequestUtcTime() = 0;
  /// Asks for it, and sets the client's by it. Nothing changes when no answer comes.
  Task<> SetReferenceTime();
};
