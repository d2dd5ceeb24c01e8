#pragma once
#include "engine/base/Owner.h"
#include "game/contracts/IUserReporting.h"

/// In place of a service for reports: a folder for each in "sent/reports" of the user's data folder, where anybody can read it.
class FakeUserReporting : public Owner, public IUserReporting {
 public:
  Task<bool> Send(UserReport report) override;
};
