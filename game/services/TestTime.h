#pragma once
#include "game/base/DateTimeHelper.h"
#include "game/contracts/IRemoteTimeService.h"

/// A server's clock that shows the test's own time.
struct TestTime : Owner, IRemoteTimeService {
  Task<DateTime> RequestUtcTime() override { return DoneTask(Clock().Now()); }
};
