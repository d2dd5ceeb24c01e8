#pragma once
#include <deque>

#include "engine/base/Owner.h"
#include "game/contracts/IUserReporting.h"

/// In place of a service for reports: a folder for each in "sent/reports" of the user's data folder, where anybody can read it.
class FakeUserReporting : public Owner, public IUserReporting {
 public:
  void Configure(UserReportingConfiguration configuration) override;
  Task<bool> Send(UserReport report) override;

 private:
  Task<> Measure();
  UserReportingConfiguration m_configuration;
  Task<> m_measuring;
  std::deque<double> m_measures;  // milliseconds of a frame, the latest last
};
