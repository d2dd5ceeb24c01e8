#pragma once
#include <deque>

#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/IUserReporting.h"

/// Replaces a service for reports: writes each report into a folder of its own in "sent/reports", below the user's data folder.
class FakeUserReporting : public Owner, public IUserReporting {
 public:
  using Interfaces = Implements<IUserReporting>;
  void Configure(UserReportingConfiguration configuration) override;
  Task<bool> Send(UserReport report) override;

 private:
  Task<> Measure();
  UserReportingConfiguration m_configuration;
  Task<> m_measuring;
  std::deque<double> m_measures;  // how long the last frames took, in milliseconds; the newest is the last
};
