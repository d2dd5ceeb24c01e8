#pragma once
#include "game/base/DateTimeHelper.h"
#include "game/contracts/IRemoteTimeService.h"

/// For tests: servers whose clock is the test's own.
struct TestTime : Owner, IRemoteTimeService {
  Task<DateTime> RequestUtcTime() override { return DoneTask(Clock().Now()); }
};
